/*
 * Sends notifications over D-Bus and matches the answers later, so that the loop never waits for
 * one. Show() files a notification in _asked under the serial of its call; Update() pops what has
 * come, and OnReply() moves the entry to _shown under the desktop's id. OnSignal() finds it there
 * and runs its click. Without a connection, or when the desktop answers with an error, the text
 * goes to the terminal.
 */
#include "desktop/notifications/DesktopNotifier.h"

#include <dbus/dbus.h>

#include <memory>

#include "engine/assets/AssetFolder.h"
#include "engine/text/Terminal.h"

namespace Zorvan {

namespace {

constexpr const char* Service = "org.freedesktop.Notifications";
constexpr const char* ObjectPath = "/org/freedesktop/Notifications";

using Message = std::unique_ptr<DBusMessage, decltype(&dbus_message_unref)>;

Message NewCall(const char* method) {
  // The service's bus name and its interface are the same word, so Service goes in twice.
  return {dbus_message_new_method_call(Service, ObjectPath, Service, method), dbus_message_unref};
}

// Desktops read tags in the body.
std::string WithoutMarkup(const std::string& text) {
  // One pass over the text, so the & of a replacement is not escaped again: "a<b & c" becomes
  // "a&lt;b &amp; c".
  std::string escaped;
  for (const char c : text) {
    escaped += c == '&' ? "&amp;" : c == '<' ? "&lt;" : c == '>' ? "&gt;" : std::string(1, c);
  }
  return escaped;
}

Message NotifyCall(const std::string& title, const std::string& text) {
  Message call = NewCall("Notify");
  const std::string picture = AssetFolder() + "/icon.png";
  // libdbus takes the address of each pointer, not the text itself, so they need variables of
  // their own.
  const char *app = "Zorvan", *icon = picture.c_str(), *summary = title.c_str(),
             *body = text.c_str();
  const dbus_uint32_t replaces = 0;
  // Actions come in pairs of key and label, hence the count of 2 below. The key "default" stands
  // for a click on the notification itself.
  const char* click[] = {"default", "Zorvan"};
  const char** actions = click;
  dbus_message_append_args(call.get(), DBUS_TYPE_STRING, &app, DBUS_TYPE_UINT32, &replaces,
                           DBUS_TYPE_STRING, &icon, DBUS_TYPE_STRING, &summary, DBUS_TYPE_STRING,
                           &body, DBUS_TYPE_ARRAY, DBUS_TYPE_STRING, &actions, 2,
                           DBUS_TYPE_INVALID);
  // The hints are a dictionary, which append_args() cannot write. They stay empty but must be
  // there, since the call's signature has them before the timeout.
  DBusMessageIter arguments, hints;
  dbus_message_iter_init_append(call.get(), &arguments);
  dbus_message_iter_open_container(&arguments, DBUS_TYPE_ARRAY, "{sv}", &hints);
  dbus_message_iter_close_container(&arguments, &hints);
  // -1 leaves it to the desktop how long the notification stays.
  const dbus_int32_t usualTimeout = -1;
  dbus_message_iter_append_basic(&arguments, DBUS_TYPE_INT32, &usualTimeout);
  return call;
}

// Replies and signals all begin with it; 0 is nobody's.
std::uint32_t IdIn(DBusMessage* message) {
  dbus_uint32_t id = 0;
  dbus_message_get_args(message, nullptr, DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID);
  return id;
}

}  // namespace

// A private connection, because libdbus does not let a shared one be closed as the destructor
// does.
DesktopNotifier::DesktopNotifier() : _bus(dbus_bus_get_private(DBUS_BUS_SESSION, nullptr)) {
  if (!_bus) return;
  // Otherwise libdbus would end the whole program when the session bus goes away.
  dbus_connection_set_exit_on_disconnect(_bus, false);
  // With null for the error this does not wait for the bus to answer.
  dbus_bus_add_match(_bus, "type='signal',interface='org.freedesktop.Notifications'", nullptr);
}

// A click would lead nowhere from now on.
DesktopNotifier::~DesktopNotifier() {
  if (!_bus) return;
  RemoveAll();
  // Sending only queues, so the closing calls have to be written out before the connection ends.
  dbus_connection_flush(_bus);
  dbus_connection_close(_bus);
  dbus_connection_unref(_bus);
}

void DesktopNotifier::Show(const std::string& title, const std::string& text,
                           std::function<void()> onClick) {
  // They come from a city and hold users' names. The library ends the program over what is no UTF-8.
  const std::string summary = Terminal::Harmless(title, " "), body = Terminal::Harmless(text, " ");
  Notification notification{summary + ": " + body, std::move(onClick)};
  dbus_uint32_t serial = 0;
  if (_bus && dbus_connection_get_is_connected(_bus) &&
      dbus_connection_send(_bus, NotifyCall(summary, WithoutMarkup(body)).get(), &serial)) {
    _asked[serial] = std::move(notification);
  } else {
    Terminal::Tell(notification.Line);
  }
}

void DesktopNotifier::RemoveAll() {
  for (const auto& [id, notification] : std::exchange(_shown, {})) Close(id);
  // These have no id yet to close them by. The empty OnClick is a mark for OnReply() to close them
  // once the id is known, so Show() needs an onClick that is not empty.
  for (auto& [serial, notification] : _asked) notification.OnClick = nullptr;
}

void DesktopNotifier::Update() {
  if (!_bus) return;
  dbus_connection_read_write(_bus, 0);
  while (const Message message{dbus_connection_pop_message(_bus), dbus_message_unref}) {
    const bool isSignal = dbus_message_get_type(message.get()) == DBUS_MESSAGE_TYPE_SIGNAL;
    isSignal ? OnSignal(message.get()) : OnReply(message.get());
  }
}

void DesktopNotifier::OnReply(DBusMessage* reply) {
  auto asked = _asked.extract(dbus_message_get_reply_serial(reply));
  if (!asked) return;
  if (dbus_message_get_type(reply) != DBUS_MESSAGE_TYPE_METHOD_RETURN) {
    Terminal::Tell(asked.mapped().Line);
  } else if (!asked.mapped().OnClick) {
    Close(IdIn(reply));
  } else {
    // The bus stamps messages with the sender's unique name and not with Service, so that name has
    // to be learnt from a reply.
    _desktop = dbus_message_get_sender(reply);
    _shown[IdIn(reply)] = std::move(asked.mapped());
  }
}

void DesktopNotifier::OnSignal(DBusMessage* signal) {
  if (_desktop.empty() || !dbus_message_has_sender(signal, _desktop.c_str())) return;
  const bool isClick = dbus_message_is_signal(signal, Service, "ActionInvoked");
  if (!isClick && !dbus_message_is_signal(signal, Service, "NotificationClosed")) return;
  // Taken out for a click as well as for a closing, so a click counts once. The closing signal
  // that follows Close() finds nothing.
  const auto shown = _shown.extract(IdIn(signal));
  if (!shown || !isClick) return;
  Close(shown.key());
  shown.mapped().OnClick();
}

void DesktopNotifier::Close(std::uint32_t id) {
  const Message call = NewCall("CloseNotification");
  dbus_message_append_args(call.get(), DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID);
  dbus_message_set_no_reply(call.get(), true);
  dbus_connection_send(_bus, call.get(), nullptr);
}

}  // namespace Zorvan
