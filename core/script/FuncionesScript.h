#pragma once

#include <QScriptValue>
#include <QStringList>

class QScriptContext;
class QScriptEngine;

// The functions that every process script finds in its engine under the names alert, confirm, prompt, importClass and
// importApi. Missing arguments count as empty texts.

/// A message box below theParentWidget; without such a widget, and off the GUI thread, a message.
QScriptValue alertJS(QScriptContext*, QScriptEngine*);
/// Whether the user says yes to a question. Off the GUI thread nobody is asked: false.
QScriptValue confirmJS(QScriptContext*, QScriptEngine*);
/// The text that the user enters. Off the GUI thread nobody is asked: empty.
QScriptValue promptJS(QScriptContext*, QScriptEngine*);
/// Gives the engine one more class by its name. Always true.
QScriptValue importClass(QScriptContext*, QScriptEngine*);
/// Gives the engine a group of classes by its name. Always true.
QScriptValue importApi(QScriptContext*, QScriptEngine*);

/// The names that a script editor offers for importClass and importApi.
QStringList getClasesImportables();
QStringList getApisImportables();

/// Makes the script classes known as arguments and results of slots. Called by the program before any script runs.
void RegisterMetaTypes_BasicaLib();
