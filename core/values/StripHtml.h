#pragma once

#include <QString>

/// Turns HTML into plain text in one pass: tags, comments and scripts go, blocks and breaks become line feeds,
/// character references what they name. White space stays as it is. Any text is accepted.
void StripHtml(const QString& html, QString& texto);
