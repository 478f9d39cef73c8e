/*
 * Holds one pointer for the whole process, atomic so that threads may read it while it is set, and
 * never deletes the object.
 */
#include "core/script/AppGlobalForJavaScript.h"

#include <atomic>

static std::atomic<QObject*> aplicacion{nullptr};

void SetAppGlobalForJavaScript(QObject* objeto) { aplicacion = objeto; }

QObject* GetAppGlobalForJavaScript() { return aplicacion; }
