/*
 * Asks the desktop's notification service over D-Bus to show or withdraw a message. Show sends a
 * Notify call, waits for the answer and returns what Close needs later: the bus, the program that
 * answered and the number it gave the notice. Both open a connection of their own and drop it on
 * return, so nothing stays in memory between them and a later process can close what an earlier
 * one showed.
 */
#include "Tillwick.Game/engagement/messages/desktop/DesktopNotice.h"

#include <dbus/dbus.h>
#include <memory>

namespace Quorvel::Tillwick::DesktopNotice {

namespace {

constexpr const char* service = "org.freedesktop.Notifications";
constexpr const char* path = "/org/freedesktop/Notifications";

using Packet = std::unique_ptr<DBusMessage, decltype(&dbus_message_unref)>;

// The D-Bus of the player's session. False if there is none, as on a machine without a desktop.
class SessionBus {
public:
    // The connection is private because libdbus forbids closing a shared one, as the destructor
    // does. Failure shows only as a null pointer, since no error object is passed.
    SessionBus() : _connection(dbus_bus_get_private(DBUS_BUS_SESSION, nullptr)) {
        // By default libdbus ends the whole process when the bus of the session disconnects.
        if (_connection) dbus_connection_set_exit_on_disconnect(_connection, false);
    }
    ~SessionBus() {
        if (!_connection) return;
        dbus_connection_close(_connection);
        dbus_connection_unref(_connection);
    }
    SessionBus(const SessionBus&) = delete;
    SessionBus& operator=(const SessionBus&) = delete;

    explicit operator bool() const { return _connection; }
    // Identifies this bus: on that of another session, the same names belong to other programs.
    std::string Id() const {
        const std::unique_ptr<char, decltype(&dbus_free)> id(dbus_bus_get_id(_connection, nullptr),
                                                             dbus_free);
        return id ? id.get() : "";
    }
    Packet Ask(const Packet& question) const {
        constexpr int milliseconds = 5000;
        // Blocks for up to five seconds. A timeout and an error reply both give a null packet.
        return {dbus_connection_send_with_reply_and_block(_connection, question.get(), milliseconds, nullptr),
                dbus_message_unref};
    }
    void Tell(const Packet& order) const {
        dbus_connection_send(_connection, order.get(), nullptr);
        // Sending only queues the message. Without the flush, the connection could be closed
        // before the message has left.
        dbus_connection_flush(_connection);
    }

private:
    DBusConnection* _connection;
};

Packet Call(const char* desktop, const char* method) {
    return {dbus_message_new_method_call(desktop, path, service, method), dbus_message_unref};
}

// Desktops may read the text as markup.
std::string Escape(const std::string& text) {
    std::string escaped;
    // Looks at each character of the input once, so the added ampersands aren't escaped again:
    // "a<b&c" becomes "a&lt;b&amp;c".
    for (const char c : text)
        escaped += c == '&' ? "&amp;" : c == '<' ? "&lt;" : c == '>' ? "&gt;" : std::string(1, c);
    return escaped;
}

} // namespace

// Sends no hints: with one that names the program, some desktops remove the message when the program ends.
std::optional<ShownNotice> Show(const std::string& title, const std::string& text,
                                const std::string& pictureFile) {
    const SessionBus bus;
    if (!bus) return std::nullopt;
    const auto call = Call(service, "Notify");
    const auto body = Escape(text);
    // libdbus takes the address of each pointer, so the texts need variables of their own. The
    // title serves as both the program's name and the headline.
    const char *application = title.c_str(), *picture = pictureFile.c_str(), *words = body.c_str();
    const char** noActions = nullptr;
    const dbus_uint32_t replacesNone = 0;
    const dbus_int32_t staysAsUsual = -1;
    dbus_message_append_args(call.get(), DBUS_TYPE_STRING, &application, DBUS_TYPE_UINT32, &replacesNone,
                             DBUS_TYPE_STRING, &picture, DBUS_TYPE_STRING, &application, DBUS_TYPE_STRING,
                             &words, DBUS_TYPE_ARRAY, DBUS_TYPE_STRING, &noActions, 0, DBUS_TYPE_INVALID);
    // The call above can't append a dictionary, so an iterator continues after its arguments.
    // Notify expects the hints, even if empty, before the duration.
    DBusMessageIter arguments, hints;
    dbus_message_iter_init_append(call.get(), &arguments);
    dbus_message_iter_open_container(&arguments, DBUS_TYPE_ARRAY, "{sv}", &hints);
    dbus_message_iter_close_container(&arguments, &hints);
    dbus_message_iter_append_basic(&arguments, DBUS_TYPE_INT32, &staysAsUsual);

    const auto answer = bus.Ask(call);
    dbus_uint32_t id = 0;
    if (!answer || !dbus_message_get_args(answer.get(), nullptr, DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID))
        return std::nullopt;
    // The sender is the unique name of the connection that answered. If the desktop restarts,
    // Close then addresses a name that is gone, not a new program that may use the same number for
    // another notice.
    return ShownNotice{bus.Id(), dbus_message_get_sender(answer.get()), id};
}

void Close(const ShownNotice& notice) {
    const SessionBus bus;
    if (!bus || bus.Id() != notice.bus) return;
    const auto call = Call(notice.desktop.c_str(), "CloseNotification");
    const auto id = static_cast<dbus_uint32_t>(notice.id);
    dbus_message_append_args(call.get(), DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID);
    // Nobody waits for an answer: the connection closes as soon as the order is sent.
    dbus_message_set_no_reply(call.get(), true);
    bus.Tell(call);
}

} // namespace Quorvel::Tillwick::DesktopNotice
