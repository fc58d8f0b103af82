#pragma once

#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>
#include <string>

// A PDF file as others see it.
namespace PdfReader {

inline std::string Answer(const std::string& command) {
    FILE* pipe = popen((command + " 2>&1").c_str(), "r");
    std::string text;
    for (int c; (c = fgetc(pipe)) != EOF;) text += char(c);
    const int status = pclose(pipe);
    EXPECT_EQ(status, 0) << command << "\n" << text;
    return text;
}

// The texts of a whole file without faults, line by line from the top, without empty lines and with one blank between
// two texts. Pages end in a form feed.
inline std::string Text(const std::filesystem::path& file) {
    const std::string check = Answer("qpdf --check '" + file.string() + "'");
    EXPECT_NE(check.find("No syntax or stream encoding errors found"), check.npos) << check;
    std::string text;
    for (const char c : Answer("pdftotext -layout '" + file.string() + "' -")) {
        const bool lineStart = text.empty() || text.back() == '\n' || text.back() == '\f';
        if (c == ' ' && (lineStart || text.back() == ' ')) continue;
        if (c == '\n' && lineStart) continue;
        text += c;
    }
    return text;
}

}
