#pragma once

class QScriptEngine;

/// Regular expressions with more than a thousand brackets inside each other become a SyntaxError in the scripts of an
/// engine. Their compiler would end the program, and what people type into a search box may be one.
void LimitaExpresiones(QScriptEngine&);
