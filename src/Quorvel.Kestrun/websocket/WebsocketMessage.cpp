#include "Quorvel.Kestrun/websocket/WebsocketMessage.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Kestrun {

const Kiln::JsonTable<WebsocketMessage>& WebsocketMessage::JsonFields() {
    static const auto table = Kiln::JsonTable<WebsocketMessage>()
                                  .Field("playerID", &WebsocketMessage::PlayerId)
                                  .Field("type", &WebsocketMessage::Type)
                                  .Field("subType", &WebsocketMessage::SubType)
                                  .Field("message", &WebsocketMessage::Message);
    return table;
}

const Kiln::JsonTable<WebsocketActionMessage>& WebsocketActionMessage::JsonFields() {
    static const auto table =
        Kiln::JsonTable<WebsocketActionMessage>().Field("Date", &WebsocketActionMessage::Date);
    return table;
}

} // namespace Quorvel::Kestrun
