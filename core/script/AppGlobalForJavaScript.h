#pragma once

class QObject;

// The object that scripts see as theApp. The host program makes it and announces it once, before any script runs.

void SetAppGlobalForJavaScript(QObject*);
/// Null until then.
QObject* GetAppGlobalForJavaScript();
