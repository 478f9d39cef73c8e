#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"
#include "clientgui/runner/script/ZCZintraRootPVCObjectForScript.h"
#include "core/script/FuncionesScript.h"
#include "core/script/ZByteArrayClass.h"
#include "core/script/ZByteArrayPrototype.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZFontClass.h"
#include "core/script/ZFontPrototype.h"
#include "core/script/ZRegister.h"
#include "core/script/ZSysInfo.h"

#include <QFile>
#include <QMetaMethod>
#include <QMetaProperty>
#include <QRegularExpression>
#include <QScriptEngine>
#include <QScriptValueIterator>
#include <QTest>

Q_DECLARE_METATYPE(const QMetaObject*)

/// What scripts can see, and what the reference tells of it.
class tst_referencia_scripts : public QObject
{
    Q_OBJECT
private slots:
    void everyMemberHasItsPlace_data();
    void everyMemberHasItsPlace();
};

static QMap<QString, const QMetaObject*> ClasesDeScripts()
{
    QScriptEngine motor;
    ZRegister::registra(&motor);
    ZCZintraRegisterListObjectForScript::registra(&motor);
    registerZProjectInfoClass(&motor);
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

static QString Lee(const QString& ruta)
{
    QFile fichero(ruta);
    return fichero.open(QIODevice::ReadOnly) ? QString::fromUtf8(fichero.readAll()) : QString();
}

void tst_referencia_scripts::everyMemberHasItsPlace_data()
{
    QTest::addColumn<const QMetaObject*>("clase");
    const auto clases = ClasesDeScripts();
    for (auto c = clases.cbegin(); c != clases.cend(); ++c)
        QTest::newRow(qPrintable(c.key())) << c.value();
    QVERIFY(clases.size() > 60);
}

/// On the page of its class or of one that it comes from, and in the list for completion.
void tst_referencia_scripts::everyMemberHasItsPlace()
{
    QFETCH(const QMetaObject*, clase);
    // What windows say to each other, and nobody else.
    static const QRegularExpression interno("^(on[A-Z]|On[A-Z]|emitSignal|signal[A-Z]|ChangeTo|EnDisable|FichaTo)");
    static const QRegularExpression ajeno("ZCMapObjeto|ZCFicha|ZCIdentificador|EMI|QEvent|QAction|QModelIndex|void");
    const QString nombre = QTest::currentDataTag(), api = Lee(":/Resources/js.api");
    QString pagina = Lee(QStringLiteral(":/Resources/ClasesDocHtml/%1.html").arg(nombre));
    QVERIFY(!pagina.isEmpty());
    QStringList faltan, sobran;
    static const QRegularExpression ancla("id=\"([^\"]+)\"");
    for (auto i = ancla.globalMatch(pagina); i.hasNext();) {
        const QByteArray miembro = i.next().captured(1).toLatin1();
        bool existe =
            clase->indexOfProperty(miembro.constData()) >= 0 || clase->indexOfEnumerator(miembro.constData()) >= 0;
        for (int n = 0; n < clase->methodCount() && !existe; ++n)
            existe = clase->method(n).name() == miembro;
        if (!existe)
            sobran += miembro;
    }
    static const QRegularExpression hereda("lo de <a href=\"([^\"]+)\"");
    for (QRegularExpressionMatch m = hereda.match(pagina); m.hasMatch(); m = hereda.match(pagina, m.capturedEnd()))
        pagina += Lee(":/Resources/ClasesDocHtml/" + m.captured(1));
    const auto busca = [&](const QByteArray& miembro) {
        if (!pagina.contains(QStringLiteral("id=\"%1\"").arg(QLatin1String(miembro))) ||
            !api.contains(QStringLiteral("::%1").arg(QLatin1String(miembro))))
            faltan += miembro;
    };
    for (const QMetaObject* m = clase; m && m->className()[0] != 'Q'; m = m->superClass()) {
        for (int n = m->methodOffset(); n < m->methodCount(); ++n) {
            const QMetaMethod metodo = m->method(n);
            if (metodo.access() == QMetaMethod::Public && !interno.match(metodo.name()).hasMatch() &&
                !ajeno.match(metodo.methodSignature()).hasMatch())
                busca(metodo.name());
        }
        for (int n = m->propertyOffset(); n < m->propertyCount(); ++n)
            busca(m->property(n).name());
        for (int n = m->enumeratorOffset(); n < m->enumeratorCount(); ++n)
            if (!pagina.contains(QStringLiteral("id=\"%1\"").arg(m->enumerator(n).name())))
                faltan += m->enumerator(n).name();
    }
    QCOMPARE(faltan, QStringList());
    QCOMPARE(sobran, QStringList());
}

QTEST_MAIN(tst_referencia_scripts)
#include "tst_referencia_scripts.moc"
