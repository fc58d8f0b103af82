#pragma once

#include <nlohmann/json.hpp>

#include "base/Guid.h"
#include "core/bridge/GenericResultHandler.h"

// A request between the app and the web page in which it runs, in either direction.
struct WebGLRequest {
    Guid Id;
    std::string Recipient;  // route of the controller for the request
    std::string Method;     // "GET", "POST", "PUT", "DELETE" or "PATCH"
    std::string Route;
    std::string Data;  // JSON as a text: the page sends JSON.stringify(...)
};

// Handles the requests of the web page whose recipient is Route().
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

// Passes requests of the web page to their controllers, and results of the page to the callers that wait for them. Only
// for the main thread.
namespace WebGLDispatcher {

// Handles a request of the page, given as JSON. Ignores invalid requests and those without a controller.
void SendRequestToKivra(const std::string& request);
// False if the route is taken. The caller owns the controller, and removes it before destroying it.
bool RegisterController(IWebGLRequestController& controller);
bool RemoveController(const IWebGLRequestController& controller);

// Registers a request to the page, with a new identifier if it has none. SetResult delivers the result. The result is
// null at once if a request with the same identifier is already waiting.
GenericResultHandler<nlohmann::json> SendRequest(WebGLRequest& request);
void SetResult(const Guid& id, nlohmann::json result);

}
