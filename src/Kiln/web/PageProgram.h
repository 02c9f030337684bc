#pragma once

#include "Kiln/canvas/drawing/Bitmap.h"
#include "Kiln/web/PageChannel.h"

#include <memory>
#include <string>
#include <sys/types.h>

namespace Kiln {

// The program that shows one page of the web, and those that this leads to, as the game sees it. A page can
// break it, but not the game. It ends with this object, and with the game, however that ends.
class PageProgram {
public:
    // Beside the game, if nobody says otherwise.
    static std::string& Path();

    // Where it can't be started, the channel is closed from the start.
    PageProgram();
    ~PageProgram();
    PageProgram(const PageProgram&) = delete;
    PageProgram& operator=(const PageProgram&) = delete;

    PageChannel& Channel() { return *_channel; }
    // The newest picture, if it can have that size.
    Bitmap ReadPicture(int width, int height) const;

private:
    void Start(int socket);

    int _memory;
    const void* _pixels;
    std::unique_ptr<PageChannel> _channel;
    pid_t _process = 0;
};

} // namespace Kiln
