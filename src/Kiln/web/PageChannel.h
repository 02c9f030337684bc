#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace Kiln {

// What the game and the program that shows its web pages share: texts through a socket, and the memory that
// holds the newest picture. Each text begins with a word that says what it is.
class PageChannel {
public:
    // What the program finds open when it starts.
    static constexpr int socketOfProgram = 3;
    static constexpr int pixelsOfProgram = 4;
    // Room for the largest picture. What isn't used of it takes no memory.
    static constexpr std::size_t pixelBytes = 64 << 20;

    // Owns the socket. One that doesn't block never waits for the other side.
    explicit PageChannel(int socket) : _socket(socket) {}
    ~PageChannel();
    PageChannel(const PageChannel&) = delete;
    PageChannel& operator=(const PageChannel&) = delete;

    void Send(std::string_view text);
    // Sends on what the other side had no room for.
    void Flush();
    // The next text that has come, if there is one.
    std::optional<std::string> Receive();
    // False once the other side has ended, or speaks another language.
    bool IsOpen() const { return _isOpen; }

private:
    void Read();

    int _socket;
    bool _isOpen = true;
    std::string _outgoing;
    std::string _incoming;
};

} // namespace Kiln
