#pragma once

#include <stdexcept>

// What goes wrong with documents. The cause, where there is one, is nested.
struct pdfException : std::runtime_error {
    using runtime_error::runtime_error;
};

struct pdfBadColumnIndexException : pdfException {
    pdfBadColumnIndexException() : pdfException("The columnd index does not exist") {}
};
struct pdfBufferErrorException : pdfException {
    pdfBufferErrorException() : pdfException("Der Puffer konnte nicht geschrieben werden") {}
};
struct pdfWritingErrorException : pdfException {
    using pdfException::pdfException;
};
