/*
 * Lets callers use one set of WebKit names and parameter lists with both generations of the
 * library. Where the network session type exists, little more than the names for script messages
 * is needed. Otherwise a web context stands in for the session, and thin functions pass calls on
 * to the older ones. Those functions leave out arguments that the older calls have no place for.
 */
#pragma once

#include <wpe/webkit.h>

// Gives the older web engine of Debian 12 the names that version 2.40 introduced.
#ifdef WEBKIT_TYPE_NETWORK_SESSION

constexpr const char* networkSessionProperty = "network-session";
using ScriptMessage = JSCValue;
inline JSCValue* ValueOf(ScriptMessage* message) { return message; }

#else

constexpr const char* networkSessionProperty = "web-context";
using ScriptMessage = WebKitJavascriptResult;
// The value still belongs to the message, so whoever keeps it longer must take a reference.
inline JSCValue* ValueOf(ScriptMessage* message) { return webkit_javascript_result_get_js_value(message); }

using WebKitNetworkSession = WebKitWebContext;
inline WebKitNetworkSession* webkit_network_session_new_ephemeral() {
    return webkit_web_context_new_with_website_data_manager(webkit_website_data_manager_new_ephemeral());
}
inline void webkit_network_session_set_proxy_settings(WebKitNetworkSession* session,
                                                      WebKitNetworkProxyMode mode,
                                                      WebKitNetworkProxySettings* settings) {
    // In the older interface the proxy is a setting of the context's data manager.
    webkit_website_data_manager_set_network_proxy_settings(
        webkit_web_context_get_website_data_manager(session), mode, settings);
}

inline void webkit_user_content_manager_register_script_message_handler(WebKitUserContentManager* content,
                                                                        const char* name, const char*) {
    // This doesn't call itself: with two arguments, the overload chosen is the library's own
    // function.
    webkit_user_content_manager_register_script_message_handler(content, name);
}

inline void webkit_web_view_evaluate_javascript(WebKitWebView* view, const char* script, gssize, const char*,
                                                const char*, GCancellable*, GAsyncReadyCallback onEnd,
                                                gpointer data) {
    // The length isn't passed on, so the script must end with a null character.
    webkit_web_view_run_javascript(view, script, nullptr, onEnd, data);
}
inline void webkit_web_view_call_async_javascript_function(WebKitWebView* view, const char* body, gssize,
                                                           GVariant* arguments, const char*, const char*,
                                                           GCancellable*, GAsyncReadyCallback onEnd,
                                                           gpointer data) {
    webkit_web_view_run_async_javascript_function_in_world(view, body, arguments, nullptr, nullptr, onEnd,
                                                           data);
}
inline JSCValue* webkit_web_view_call_async_javascript_function_finish(WebKitWebView* view,
                                                                       GAsyncResult* result, GError** error) {
    auto* message = webkit_web_view_run_javascript_finish(view, result, error);
    if (!message) return nullptr;
    // Takes a reference before the message is released, because the value would go with it. The
    // caller owns the result.
    auto* value = JSC_VALUE(g_object_ref(ValueOf(message)));
    webkit_javascript_result_unref(message);
    return value;
}

#endif
