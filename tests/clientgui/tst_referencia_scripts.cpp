/*
 * Checks that what the script engine offers matches its written reference, and that some widget
 * methods really work when called from a script. One test gathers the meta-objects that scripts
 * can reach, makes a row for each and compares its methods, properties and enumerators with an
 * HTML page and a completion list, in both directions. For this, C++ signatures and documented
 * forms are reduced to the same small set of type names. The other test runs short scripts on real
 * widgets and compares the last value as text.
 */
#include "basegui/display/ZSlider.h"
#include "clientgui/forms/widgets/ZComboBox.h"
#include "clientgui/forms/widgets/ZItemRegisterPattern.h"
#include "clientgui/forms/widgets/ZListBox.h"
#include "clientgui/forms/widgets/ZPushButton.h"
#include "clientgui/forms/widgets/ZTreeItem.h"
#include "clientgui/forms/widgets/ZTreeWidget.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"
#include "clientgui/runner/script/ZCZintraRootPVCObjectForScript.h"
#include "core/model/ZCImagen.h"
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

// QTest columns and QFETCH carry values through the meta-type system, so both column types must be
// declared here.
Q_DECLARE_METATYPE(const QMetaObject*)
Q_DECLARE_METATYPE(QSharedPointer<QWidget>)

/// What scripts can see, and what the reference tells of it.
class tst_referencia_scripts : public QObject
{
    Q_OBJECT
private slots:
    // QTest pairs each slot with the one of the same name plus "_data" and calls the latter first
    // to get the rows.
    void everyMemberHasItsPlace_data();
    void everyMemberHasItsPlace();
    void whatItOffersCanBeCalled_data();
    void whatItOffersCanBeCalled();
};

static QMap<QString, const QMetaObject*> ClasesDeScripts()
{
    // The engine dies when this function returns, while the pointers in the map are used later by
    // the test, so they must point to meta-objects that the engine does not own.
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
    // Imports go through evaluate, as a script would do them, so importClass and importApi must
    // already be set on the global object.
    for (const QString& clase : getClasesImportables())
        motor.evaluate("importClass('" + clase + "')");
    for (const QString& api : getApisImportables())
        motor.evaluate("importApi('" + api + "')");
    QMap<QString, const QMetaObject*> clases;
    // Only globals that wrap a meta-object are taken; functions and plain values are skipped.
    for (QScriptValueIterator i(global); i.hasNext();) {
        i.next();
        if (i.value().isQMetaObject())
            clases.insert(i.name(), i.value().toQMetaObject());
    }
    // These four are entered by hand, under the name that also selects their page. For the first
    // two the members are read from the prototype class.
    clases.insert("ZByteArray", &ZByteArrayPrototype::staticMetaObject);
    clases.insert("ZFont", &ZFontPrototype::staticMetaObject);
    clases.insert("ZApp", &ZCZintraAppClientObjectForScript::staticMetaObject);
    clases.insert("ZRoot", &ZCZintraRootPVCObjectForScript::staticMetaObject);
    return clases;
}

static QString Lee(const QString& ruta)
{
    // A file that can't be opened gives an empty string, so callers that need the text have to
    // check for it.
    QFile fichero(ruta);
    return fichero.open(QIODevice::ReadOnly) ? QString::fromUtf8(fichero.readAll()) : QString();
}

/// A type as scripts know it. What is a class of ours has another name in C++: "Z".
static QString TipoDeScript(QString tipo)
{
    // "const " goes before the spaces, or the word would stick to the type. "const QString &"
    // becomes "QString", and "unsigned int" becomes "unsignedint", which is why the table has that
    // key.
    tipo.remove(QLatin1String("const ")).remove('&').remove('*').remove(' ');
    static const QMap<QString, QString> iguales{
        {"uint", "int"},          {"unsignedint", "int"}, {"short", "int"},       {"ushort", "int"},
        {"longlong", "int"},      {"qlonglong", "int"},   {"qint64", "int"},      {"ulong", "int"},
        {"long", "int"},          {"uchar", "int"},       {"float", "double"},    {"qreal", "double"},
        {"QVariantList", "list"}, {"QList<int>", "list"}, {"QStringList", "list"}};
    static const QRegularExpression deQt("^(int|double|bool|list|Q[A-Z][A-Za-z]+)$");
    tipo = iguales.value(tipo, tipo);
    // Our classes, QObject, QWidget and unlisted templates all end up as "Z", so a comparison
    // can't tell one of them from another.
    return deQt.match(tipo).hasMatch() && tipo != "QObject" && tipo != "QWidget" ? tipo : QStringLiteral("Z");
}

/// Whether "open(int modo, [bool nuevo])" can be called with these types.
static bool Admite(const QString& forma, const QStringList& tipos)
{
    const int abre = forma.indexOf('(');
    const QStringList parametros =
        forma.mid(abre + 1, forma.lastIndexOf(')') - abre - 1).split(',', Qt::SkipEmptyParts);
    // With "open(int modo, [bool nuevo])", the types {int} and {int, bool} are accepted, while {}
    // fails because "int modo" has no bracket, and three types fail on the final count.
    for (int i = 0; i < parametros.size(); ++i) {
        // Only the first parameter left out is looked at, and it must hold the opening bracket
        // itself.
        if (i == tipos.size())
            return parametros.at(i).contains('[');
        // The last word is the parameter's name and is dropped: "bool nuevo" leaves "bool". A
        // single word is taken as the type.
        const QString parametro = QString(parametros.at(i)).remove('[').remove(']').trimmed();
        if (TipoDeScript(parametro.contains(' ') ? parametro.section(' ', 0, -2) : parametro) != tipos.at(i))
            return false;
    }
    return parametros.size() == tipos.size();
}

static QStringList TiposDeMetodo(const QMetaMethod& metodo)
{
    QStringList tipos;
    for (const QByteArray& tipo : metodo.parameterTypes())
        tipos += TipoDeScript(tipo);
    return tipos;
}

void tst_referencia_scripts::everyMemberHasItsPlace_data()
{
    QTest::addColumn<const QMetaObject*>("clase");
    const auto clases = ClasesDeScripts();
    for (auto c = clases.cbegin(); c != clases.cend(); ++c)
        QTest::newRow(qPrintable(c.key())) << c.value();
    // Guards against classes silently failing to register or import, which would just leave fewer
    // rows.
    QVERIFY(clases.size() > 60);
}

/// On the page of its class or of one that it comes from, and in the list for completion.
void tst_referencia_scripts::everyMemberHasItsPlace()
{
    QFETCH(const QMetaObject*, clase);
    // What windows say to each other, and nobody else.
    static const QRegularExpression interno("^(on[A-Z]|On[A-Z]|emitSignal|signal[A-Z]|ChangeTo|EnDisable|FichaTo)");
    // Matched anywhere in the signature, which holds the name and parameter types but not the
    // return type.
    static const QRegularExpression ajeno("ZCMapObjeto|ZCFicha|ZCIdentificador|EMI|QEvent|QAction|QModelIndex|void");
    const QString nombre = QTest::currentDataTag(), api = Lee(":/Resources/js.api");
    QString pagina = Lee(QStringLiteral(":/Resources/ClasesDocHtml/%1.html").arg(nombre));
    QVERIFY(!pagina.isEmpty());
    QStringList faltan, sobran;
    static const QRegularExpression ancla("id=\"([^\"]+)\"");
    // First direction: each id on the page must name a property, enumerator or method, inherited
    // ones included. Methods are compared one by one because indexOfMethod wants a full signature.
    for (auto i = ancla.globalMatch(pagina); i.hasNext();) {
        const QByteArray miembro = i.next().captured(1).toLatin1();
        bool existe =
            clase->indexOfProperty(miembro.constData()) >= 0 || clase->indexOfEnumerator(miembro.constData()) >= 0;
        for (int n = 0; n < clase->methodCount() && !existe; ++n)
            existe = clase->method(n).name() == miembro;
        if (!existe)
            sobran += miembro;
    }
    static const QRegularExpression codigo("<code>(([^(<:]+)\\([^<]*\\))");
    // The page is captured by reference, so a second call also sees text added since the first. A
    // name may have several forms, hence the multimap.
    const auto formas = [&pagina] {
        QMultiMap<QString, QString> todas;
        for (auto i = codigo.globalMatch(pagina); i.hasNext();) {
            const QRegularExpressionMatch m = i.next();
            todas.insert(m.captured(2), m.captured(1));
        }
        return todas;
    };
    // Taken before the parents' pages are added, so an outdated form is reported only for the
    // class whose page holds it.
    const auto propias = formas();
    for (auto f = propias.begin(); f != propias.end(); ++f) {
        bool existe = false;
        for (int n = 0; n < clase->methodCount() && !existe; ++n)
            existe = clase->method(n).name() == f.key().toLatin1() && Admite(*f, TiposDeMetodo(clase->method(n)));
        if (!existe)
            sobran += *f;
    }
    static const QRegularExpression hereda("lo de <a href=\"([^\"]+)\"");
    // Each search resumes in the grown text, so links inside an added page are followed too, up
    // the whole chain. The links must not form a circle, or this would not end.
    for (QRegularExpressionMatch m = hereda.match(pagina); m.hasMatch(); m = hereda.match(pagina, m.capturedEnd()))
        pagina += Lee(":/Resources/ClasesDocHtml/" + m.captured(1));
    const auto todas = formas();
    const auto busca = [&](const QByteArray& miembro) {
        if (!pagina.contains(QStringLiteral("id=\"%1\"").arg(QLatin1String(miembro))) ||
            !api.contains(QStringLiteral("::%1").arg(QLatin1String(miembro))))
            faltan += miembro;
    };
    // Second direction: walks up from the class and stops at the first name starting with 'Q', so
    // Qt's own members are not required. The offsets limit each step to what that class declares.
    for (const QMetaObject* m = clase; m && m->className()[0] != 'Q'; m = m->superClass()) {
        for (int n = m->methodOffset(); n < m->methodCount(); ++n) {
            const QMetaMethod metodo = m->method(n);
            if (metodo.access() == QMetaMethod::Public && !interno.match(metodo.name()).hasMatch() &&
                !ajeno.match(metodo.methodSignature()).hasMatch()) {
                busca(metodo.name());
                const QStringList suyas = todas.values(metodo.name()), tipos = TiposDeMetodo(metodo);
                // A default argument makes moc add a shorter, cloned method. Clones need their
                // name on the page but no form of their own, since brackets in the full form cover
                // them.
                if (!(metodo.attributes() & QMetaMethod::Cloned) &&
                    std::none_of(suyas.begin(), suyas.end(),
                                 [&](const QString& forma) { return Admite(forma, tipos); }))
                    faltan += metodo.methodSignature();
            }
        }
        for (int n = m->propertyOffset(); n < m->propertyCount(); ++n)
            busca(m->property(n).name());
        // Enumerators are looked for on the page only, not in the completion list.
        for (int n = m->enumeratorOffset(); n < m->enumeratorCount(); ++n)
            if (!pagina.contains(QStringLiteral("id=\"%1\"").arg(m->enumerator(n).name())))
                faltan += m->enumerator(n).name();
    }
    // Everything is collected before failing, so one run shows all differences of a class; 10 is
    // the newline character.
    if (!faltan.isEmpty() || !sobran.isEmpty())
        QFAIL(qPrintable("missing:\n" + faltan.join(10) + "\nunknown:\n" + sobran.join(10)));
}

void tst_referencia_scripts::whatItOffersCanBeCalled_data()
{
    QTest::addColumn<QSharedPointer<QWidget>>("widget");
    QTest::addColumn<QString>("guion");
    QTest::addColumn<QString>("resultado");
    // The script doubles as the row's name, and the shared pointer takes ownership of the widget.
    const auto fila = [](QWidget* widget, const char* guion, const char* resultado) {
        QTest::newRow(guion) << QSharedPointer<QWidget>(widget) << guion << resultado;
    };
    fila(new ZTreeWidget, "w.addTopLevelItem(); w.addTopLevelItem(); w.topLevelItemCount()", "2");
    fila(new ZTreeWidget, "var i = w.addTopLevelItem(); i.setCheckState(0, 1); i.checkState(0)", "1");
    fila(new ZTreeWidget,
         "w.addTopLevelItem().setText(0, 'a'); w.addTopLevelItem().setText(0, 'b'); w.sortItems(0, 1);"
         "w.topLevelItem(0).text(0)",
         "b");
    fila(new ZSlider, "w.setOrientation(1); w.orientation", "1");
    // Covers both two-argument calls, image with text and text with data: "a" plus 5 gives "a5".
    fila(new ZComboBox,
         "w.addItem(null, 'a'); w.addItem('b', 5); w.setItemImage(0, null); w.itemText(0) + w.itemData(1)", "a5");
    fila(new ZComboBox, "w.addItem(imagen, 'a'); w.addItem(imagen, 'b', 'x'); w.itemText(0) + w.itemData(1)", "ax");
    fila(new ZListBox, "w.addItem(imagen, 'a'); w.addItem('b'); w.setItemImage(0, null); w.itemText(0) + w.itemText(1)",
         "ab");
    // The closing 1 gives the script a known value; if a call threw, evaluate would return the
    // error and its text would not match.
    fila(new ZPushButton, "w.setIcon(imagen); w.setIcon(null); 1", "1");
}

void tst_referencia_scripts::whatItOffersCanBeCalled()
{
    QFETCH(QSharedPointer<QWidget>, widget);
    QFETCH(QString, guion);
    QScriptEngine motor;
    ZRegister::registra(&motor);
    PublicaClasesVista(motor);
    ZCImagen imagen(QImage(4, 4, QImage::Format_RGB32));
    // newQObject leaves ownership with C++ by default, so the engine deletes neither the shared
    // widget nor the image on the stack.
    motor.globalObject().setProperty("w", motor.newQObject(widget.data()));
    motor.globalObject().setProperty("imagen", motor.newQObject(&imagen));
    // QTEST fetches the "resultado" column itself, so it needs no QFETCH.
    QTEST(motor.evaluate(guion).toString(), "resultado");
}

QTEST_MAIN(tst_referencia_scripts)
#include "tst_referencia_scripts.moc"
