#pragma once

// Where users reach the maker of the app. These addresses and numbers belong to nobody: a release needs the real ones,
// here and in the imprint.
namespace Maker {

constexpr const char* SupportMail = "support@brimova.example";
constexpr const char* Hotline = "030 23125 100";
constexpr const char* HotlineLink = "tel:+493023125100";
constexpr const char* TutorialPage = "https://www.brimova.example/anleitung";
constexpr const char* NimbrelManual = "https://www.brimova.example/nimbrel/handbuch.pdf";

}
