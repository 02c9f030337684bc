#pragma once

#include "Kiln/canvas/drawing/Bitmap.h"
#include "Kiln/web/PageChannel.h"

#include <memory>
#include <string>
#include <sys/types.h>

namespace Kiln {

// The game's side of the program that shows one web page, and those reached from it. A page can crash the
// program, but not the game. The program ends with this object, and with the game, even if the game crashes.
class PageProgram {
public:
    // The program's file. By default it is beside the game's.
    static std::string& Path();

    // If the program can't be started, the channel closes when it is first used.
    PageProgram();
    ~PageProgram();
    PageProgram(const PageProgram&) = delete;
    PageProgram& operator=(const PageProgram&) = delete;

    PageChannel& Channel() { return *_channel; }
    // Returns the newest picture, or an empty one if it can't have that size.
    Bitmap ReadPicture(int width, int height) const;

private:
    void Start(int socket);

    int _memory;
    const void* _pixels;
    std::unique_ptr<PageChannel> _channel;
    pid_t _process = 0;
};

} // namespace Kiln
