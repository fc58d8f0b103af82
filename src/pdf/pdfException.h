#pragma once

#include <stdexcept>

// Errors when a document is created or written. Contains the underlying exception, if any, as a nested one.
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
