#pragma once

#include <nlohmann/json.hpp>

#include "base/Guid.h"
#include "core/bridge/GenericResultHandler.h"

// A request between the app and a web page that it runs in.
struct WebGLRequest {
    Guid Id;
    std::string Recipient;  // route of the controller that handles it
    std::string Method;     // "GET", "POST", "PUT", "DELETE" or "PATCH"
    std::string Route;
    std::string Data;  // JSON
};

// Handles the page's requests to one recipient.
class IWebGLRequestController {
public:
    virtual ~IWebGLRequestController() = default;
    virtual std::string Route() const = 0;
    virtual void GET(const WebGLRequest& request) = 0;
    virtual void POST(const WebGLRequest& request) = 0;
    virtual void PUT(const WebGLRequest& request) = 0;
    virtual void DELETE(const WebGLRequest& request) = 0;
    virtual void PATCH(const WebGLRequest& request) = 0;
};

// Hands requests of the page to their controllers, and answers of the page to who has asked. It is used on the main
// thread.
namespace WebGLDispatcher {

// What can't be read, or has no controller, is ignored.
void SendRequestToKivra(const std::string& request);
// False when the route is taken. The controller has to be removed before it goes.
bool RegisterController(IWebGLRequestController& controller);
bool RemoveController(const IWebGLRequestController& controller);

// Gives the request an identifier if it has none. The answer is there once SetResult has brought it; a request that is
// waited for already gets null at once.
GenericResultHandler<nlohmann::json> SendRequest(WebGLRequest& request);
void SetResult(const Guid& id, nlohmann::json result);

}
