#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"
#include "clientgui/runner/script/ZCZintraRootPVCObjectForScript.h"
#include "core/script/FuncionesScript.h"
#include "core/script/ZByteArrayClass.h"
#include "core/script/ZByteArrayPrototype.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoSolutionForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZFontClass.h"
#include "core/script/ZFontPrototype.h"
#include "core/script/ZRegister.h"
#include "core/script/ZSysInfo.h"

#include <QMetaMethod>
#include <QMetaProperty>
#include <QScriptEngine>
#include <QScriptValueIterator>
#include <QTest>

/// What scripts can see, and what the reference tells of it.
class tst_referencia_scripts : public QObject
{
    Q_OBJECT
private slots:
    void dump();
};

static QMap<QString, const QMetaObject*> ClasesDeScripts()
{
    QScriptEngine motor;
    ZRegister::registra(&motor);
    ZCZintraRegisterListObjectForScript::registra(&motor);
    registerZProjectInfoClass(&motor);
    registerZSolutionInfoClass(&motor);
    registerZObjectInfoClass(&motor);
    registerZTableInfoClass(&motor);
    registerZSysInfoClass(&motor);
    PublicaClasesVista(motor);
    QScriptValue global = motor.globalObject();
    global.setProperty("importClass", motor.newFunction(importClass));
    global.setProperty("importApi", motor.newFunction(importApi));
    for (const QString& clase : getClasesImportables())
        motor.evaluate("importClass('" + clase + "')");
    for (const QString& api : getApisImportables())
        motor.evaluate("importApi('" + api + "')");
    QMap<QString, const QMetaObject*> clases;
    for (QScriptValueIterator i(global); i.hasNext();) {
        i.next();
        if (i.value().isQMetaObject())
            clases.insert(i.name(), i.value().toQMetaObject());
    }
    clases.insert("ZByteArray", &ZByteArrayPrototype::staticMetaObject);
    clases.insert("ZFont", &ZFontPrototype::staticMetaObject);
    clases.insert("ZApp", &ZCZintraAppClientObjectForScript::staticMetaObject);
    clases.insert("ZRoot", &ZCZintraRootPVCObjectForScript::staticMetaObject);
    return clases;
}

void tst_referencia_scripts::dump()
{
    const auto clases = ClasesDeScripts();
    QMap<const QMetaObject*, QString> nombres;
    for (auto c = clases.begin(); c != clases.end(); ++c)
        nombres.insert(c.value(), c.key());
    for (auto c = clases.begin(); c != clases.end(); ++c) {
        QStringList bases;
        const QMetaObject* m = c.value();
        printf("== %s (%s)", qPrintable(c.key()), m->className());
        const QMetaObject* base = m->superClass();
        for (; base && !nombres.contains(base) && base->className()[0] != 'Q'; base = base->superClass())
            bases += base->className();
        printf(" : %s via %s\n", base ? qPrintable(nombres.value(base, base->className())) : "-",
               qPrintable(bases.join(",")));
        for (int i = base ? base->methodCount() : 0; i < m->methodCount(); ++i) {
            const QMetaMethod f = m->method(i);
            if (f.access() != QMetaMethod::Public || f.methodType() == QMetaMethod::Constructor)
                continue;
            QStringList p;
            for (int k = 0; k < f.parameterCount(); ++k)
                p += f.parameterTypes()[k] + " " + f.parameterNames()[k];
            printf("%s%s%s(%s): %s\n", f.methodType() == QMetaMethod::Signal ? "S " : "F ",
                   f.attributes() & QMetaMethod::Cloned ? "(clon) " : "", f.name().constData(),
                   qPrintable(p.join(", ")), f.typeName());
        }
        for (int i = base ? base->propertyCount() : 0; i < m->propertyCount(); ++i)
            printf("P %s: %s%s\n", m->property(i).name(), m->property(i).typeName(),
                   m->property(i).isWritable() ? "" : " ro");
        for (int i = base ? base->enumeratorCount() : 0; i < m->enumeratorCount(); ++i) {
            printf("E %s:", m->enumerator(i).name());
            for (int k = 0; k < m->enumerator(i).keyCount(); ++k)
                printf(" %s", m->enumerator(i).key(k));
            printf("\n");
        }
    }
}

QTEST_MAIN(tst_referencia_scripts)
#include "tst_referencia_scripts.moc"
