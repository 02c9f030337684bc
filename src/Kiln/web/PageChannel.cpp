/*
 * Cuts the socket's byte stream into texts. Outgoing bytes queue up until the socket takes them,
 * and incoming bytes gather until a whole text is there. A failure only marks the channel as
 * closed, which stops sending and reading, but whole texts that have already come can still be
 * received.
 */
#include "Kiln/web/PageChannel.h"

#include <cerrno>
#include <cstdint>
#include <cstring>
#include <sys/socket.h>
#include <unistd.h>

namespace Kiln {

namespace {

// Each text is sent with its length in front.
using Length = std::uint32_t;
constexpr Length longest = 16 << 20;

} // namespace

PageChannel::~PageChannel() { close(_socket); }

void PageChannel::Send(std::string_view text) {
    const auto length = static_cast<Length>(text.size());
    // "hello" becomes 9 bytes: 4 for the length, in the machine's own byte order, and 5 for the
    // text.
    _outgoing.append(reinterpret_cast<const char*>(&length), sizeof length).append(text);
    Flush();
}

void PageChannel::Flush() {
    while (_isOpen && !_outgoing.empty()) {
        // Without MSG_NOSIGNAL, writing after the other side has closed would raise SIGPIPE, which
        // ends the process by default.
        const auto sent = send(_socket, _outgoing.data(), _outgoing.size(), MSG_NOSIGNAL);
        if (sent > 0)
            _outgoing.erase(0, static_cast<std::size_t>(sent));
        else if (errno == EAGAIN)
            return;
        else if (errno != EINTR)
            _isOpen = false;
    }
}

std::optional<std::string> PageChannel::Receive() {
    Length length = 0;
    const auto hasText = [&] {
        if (_incoming.size() < sizeof length) return false;
        std::memcpy(&length, _incoming.data(), sizeof length);
        return _incoming.size() >= sizeof length + length;
    };
    if (!hasText()) Read();
    if (!hasText()) {
        // hasText has left the announced length here, or 0 if fewer than 4 bytes have come.
        if (length > longest) _isOpen = false;
        return std::nullopt;
    }
    const auto text = _incoming.substr(sizeof length, length);
    _incoming.erase(0, sizeof length + length);
    return text;
}

void PageChannel::Read() {
    char piece[1 << 16];
    while (_isOpen && _incoming.size() <= longest) {
        // A count of 0 means that the other side has closed its end.
        const auto count = recv(_socket, piece, sizeof piece, MSG_DONTWAIT);
        if (count > 0)
            _incoming.append(piece, static_cast<std::size_t>(count));
        else if (count == 0 || (errno != EAGAIN && errno != EINTR))
            _isOpen = false;
        else if (errno == EAGAIN)
            return;
    }
}

} // namespace Kiln
