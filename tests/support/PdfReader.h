#pragma once

#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>
#include <string>

// Reads PDF files with other programs (qpdf and pdftotext), to see what the recipient sees.
namespace PdfReader {

inline std::string Answer(const std::string& command) {
    FILE* pipe = popen((command + " 2>&1").c_str(), "r");
    std::string text;
    for (int c; (c = fgetc(pipe)) != EOF;) text += char(c);
    const int status = pclose(pipe);
    EXPECT_EQ(status, 0) << command << "\n" << text;
    return text;
}

// Checks that the file has no faults and returns the text of all its pages: line by line from the top, without empty
// lines, with one blank between two texts and a form feed at the end of each page.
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
