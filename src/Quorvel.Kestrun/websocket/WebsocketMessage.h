#pragma once

#include "Kiln/json/Json.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace Kiln {
template <class T> class JsonTable;
}

namespace Quorvel::Kestrun {

// A message over the websocket, in either direction. Type says what Message contains.
struct WebsocketMessage {
    std::string PlayerId; // the private id
    std::string Type;
    std::string SubType;
    Kiln::Json Message;

    static const Kiln::JsonTable<WebsocketMessage>& JsonFields();
};

// The Message of type "websocket", which is about the connection itself.
struct WebsocketActionMessage {
    static constexpr std::string_view MessageType = "websocket";

    std::int64_t Date = 0;

    static const Kiln::JsonTable<WebsocketActionMessage>& JsonFields();
};

} // namespace Quorvel::Kestrun
