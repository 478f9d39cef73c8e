#pragma once

#include <QString>

/// Formulas written in JavaScript.
class MotorJavaScript
{
public:
    /// Empty when the script can be read. It is not run.
    static QString ErrorDeSintaxis(const QString& cuerpo);
};
