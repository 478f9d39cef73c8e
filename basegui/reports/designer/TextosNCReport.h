#pragma once

#include <QString>

/// What people read for the name of an element, an attribute or a value; the name itself when nobody has written it.
QString TextoNCReport(const QString& nombre);
