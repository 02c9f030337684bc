#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace Kiln {

// Connects the game with the program that shows its web pages: by texts through a socket, and by memory that
// holds the newest picture. Each text begins with a word that says what it is.
class PageChannel {
public:
    // File descriptors that are open when the program starts.
    static constexpr int socketOfProgram = 3;
    static constexpr int pixelsOfProgram = 4;
    // Room for the largest picture. The part that isn't used takes no memory.
    static constexpr std::size_t pixelBytes = 64 << 20;

    // Takes ownership of the socket. If it is non-blocking, Send never waits for the other side.
    explicit PageChannel(int socket) : _socket(socket) {}
    ~PageChannel();
    PageChannel(const PageChannel&) = delete;
    PageChannel& operator=(const PageChannel&) = delete;

    void Send(std::string_view text);
    // Sends what the other side had no room for before.
    void Flush();
    // The next text that has come, if there is one.
    std::optional<std::string> Receive();
    // False once Send or Receive has found that the other side has ended, or has sent something invalid.
    bool IsOpen() const { return _isOpen; }

private:
    void Read();

    int _socket;
    bool _isOpen = true;
    std::string _outgoing;
    std::string _incoming;
};

} // namespace Kiln
