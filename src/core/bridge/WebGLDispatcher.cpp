#include "core/bridge/WebGLDispatcher.h"

#include <map>

namespace {

using Answer = GenericResultHandler<nlohmann::json>;

std::map<std::string, IWebGLRequestController*> s_controllers;  // by route
std::map<Guid, Answer> s_pendingRequests;                       // requests that wait for SetResult

const std::map<std::string, void (IWebGLRequestController::*)(const WebGLRequest&)> METHODS{
    {"GET", &IWebGLRequestController::GET},     {"POST", &IWebGLRequestController::POST},
    {"PUT", &IWebGLRequestController::PUT},     {"DELETE", &IWebGLRequestController::DELETE},
    {"PATCH", &IWebGLRequestController::PATCH},
};

}

void WebGLDispatcher::SendRequestToKivra(const std::string& text) {
    const auto json = nlohmann::json::parse(text, nullptr, false);
    if (!json.is_object()) return;
    if (json.contains("data") && !json["data"].is_string() && !json["data"].is_null()) return;
    const auto member = [&](const char* name) {
        const auto found = json.find(name);
        return found != json.end() && found->is_string() ? found->get<std::string>() : "";
    };
    const WebGLRequest request{Guid::Parse(member("id")).value_or(Guid()), member("recipient"), member("method"),
                               member("route"), member("data")};
    const auto controller = s_controllers.find(request.Recipient);
    const auto method = METHODS.find(request.Method);
    if (controller != s_controllers.end() && method != METHODS.end()) (controller->second->*method->second)(request);
}

bool WebGLDispatcher::RegisterController(IWebGLRequestController& controller) {
    return s_controllers.emplace(controller.Route(), &controller).second;
}

bool WebGLDispatcher::RemoveController(const IWebGLRequestController& controller) {
    return s_controllers.erase(controller.Route()) > 0;
}

Answer WebGLDispatcher::SendRequest(WebGLRequest& request) {
    if (request.Id.Empty()) request.Id = Guid::New();
    Answer answer;
    if (!s_pendingRequests.emplace(request.Id, answer).second) answer.SetResult(nullptr);
    return answer;
}

void WebGLDispatcher::SetResult(const Guid& id, nlohmann::json result) {
    if (const auto waiting = s_pendingRequests.extract(id)) waiting.mapped().SetResult(std::move(result));
}
