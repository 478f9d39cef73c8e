#pragma once

#include <QByteArray>

class ZCBankFile;

// The text of a bank file, as an editor shows and stores it.

/// In UTF-8, without the byte-order mark. False, and empty, for what would not survive in an editor: bytes that are no
/// text, a NUL, and contents that cannot be read.
bool LeeTexto(const ZCBankFile&, QByteArray& utf8);
/// Keeps the file's byte-order mark. Without the box's edit lock the `const char*` "not locked" is thrown, and nothing
/// has changed.
void CambiaTexto(ZCBankFile&, const QByteArray& utf8);
