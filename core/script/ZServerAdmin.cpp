/*
 * Holds one administration object for the whole program and hands it to script engines. Code that
 * fails stores its reason by setLastErrorCode(), and the caller reads it on the same thread.
 */
#include "core/script/ZServerAdmin.h"

#include <QScriptEngine>

#include <atomic>

static std::atomic<ZServerAdmin*> serverAdmin{nullptr};

static thread_local int ultimoError = ZServerAdmin::ErrorNone; ///< there is one administration in a program

void ZServerAdmin::setLastErrorCode(int nCode) { ultimoError = nCode; }
int ZServerAdmin::getLastErrorCode() const { return ultimoError; }

void SetServerAdminForJavaScript(ZServerAdmin* admin) { serverAdmin = admin; }
ZServerAdmin* GetServerAdminForJavaScript() { return serverAdmin; }

void registerServerAdmin(QScriptEngine* motor)
{
    QScriptValue global = motor->globalObject();
    global.setProperty(QStringLiteral("ZServerAdmin"), motor->newQMetaObject(&ZServerAdmin::staticMetaObject));
    // An engine registered before SetServerAdminForJavaScript() lacks theServerAdmin. QtOwnership
    // keeps the engine's garbage collector from deleting the object.
    if (ZServerAdmin* admin = GetServerAdminForJavaScript())
        global.setProperty(QStringLiteral("theServerAdmin"),
                           motor->newQObject(admin, QScriptEngine::QtOwnership,
                                             QScriptEngine::ExcludeDeleteLater | QScriptEngine::ExcludeChildObjects));
}

#include "moc_ZServerAdmin.cpp"
