#pragma once

// Contact data of the company behind the app. All of them are placeholders: a release needs real ones, here and in the
// template of the imprint.
namespace Maker {

constexpr const char* SupportMail = "support@brimova.example";
constexpr const char* Hotline = "030 23125 100";
constexpr const char* HotlineLink = "tel:+493023125100";
constexpr const char* TutorialPage = "https://www.brimova.example/anleitung";
constexpr const char* NimbrelManual = "https://www.brimova.example/nimbrel/handbuch.pdf";
constexpr const char* DorvanePage = "https://www.brimova.example/dorvane";  // about the heating-load software

}
