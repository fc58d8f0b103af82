#pragma once

#include <curl/curl.h>
#include <dlfcn.h>

#include <stdexcept>

// The functions of libcurl that Http uses. The library is loaded at the first request, not at the start: it depends on
// two dozen others, which would delay the first frame.
namespace Curl {

inline void* Library() {
    static void* const library = dlopen("libcurl.so.4", RTLD_NOW);
    return library ? library : throw std::runtime_error("libcurl cannot be loaded");
}

// A function of the library, looked up by its name at each call.
template <class Function>
struct Loaded {
    const char* Name;

    template <class... Values>
    auto operator()(Values... values) const {
        return reinterpret_cast<Function*>(dlsym(Library(), Name))(values...);
    }
};

#define FROM_CURL(name) constexpr Loaded<decltype(::curl_##name)> name{"curl_" #name};
FROM_CURL(global_init)
FROM_CURL(slist_append)
FROM_CURL(slist_free_all)
FROM_CURL(easy_init)
FROM_CURL(easy_setopt)
FROM_CURL(easy_getinfo)
FROM_CURL(easy_cleanup)
FROM_CURL(multi_init)
FROM_CURL(multi_add_handle)
FROM_CURL(multi_remove_handle)
FROM_CURL(multi_perform)
FROM_CURL(multi_info_read)
FROM_CURL(multi_poll)
FROM_CURL(multi_wakeup)
FROM_CURL(multi_cleanup)
#undef FROM_CURL

}
