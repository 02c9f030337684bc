/*
 * Names the phases of a websocket connection; WebsocketService starts from None.
 */
#pragma once

namespace Quorvel::Kestrun {

enum class WebsocketState { None, Connecting, Open, CloseReceived, CloseSent, Closed, Aborted };

} // namespace Quorvel::Kestrun
