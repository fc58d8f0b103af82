#include "data/Cloud.h"

#include <cstdint>

#include "core/ErrorHandler.h"
#include "engine/device/Machine.h"

namespace {

std::string Base64(const std::string& bytes) {
    constexpr char DIGITS[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        std::uint32_t group = 0;
        for (std::size_t k = i; k < i + 3; ++k) group = group << 8 | (k < bytes.size() ? std::uint8_t(bytes[k]) : 0);
        for (std::size_t k = 0; k < 4; ++k) text += i + k > bytes.size() ? '=' : DIGITS[group >> (18 - 6 * k) & 63];
    }
    return text;
}

}

Http::Request Cloud::Post(const std::string& service, const std::string& user, const std::string& password,
                          Http::Message message) {
    message.method = "POST";
    message.url = "https://" + Host + "/api_bim_v2/SorvelService/" + service;
    message.headers["ClientType"] = "5";
    message.headers["CloudHeader"] = "Basic " + Base64(user + ":" + password + "::" + Machine::This().Identifier);
    return Http::Send(std::move(message));
}

std::string Cloud::CodeOf(const Http::Request& answer) {
    return ErrorHandler::GetCodeFromString(answer.Error().empty() ? answer.Header() : answer.Error());
}
