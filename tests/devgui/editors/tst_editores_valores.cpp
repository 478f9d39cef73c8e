/*
 * Checks the editors for single property values: formulas, texts in several languages, fonts,
 * platforms and lists of formulas. Most tests follow one path: give an editor a stored value, act
 * on it as a user would, and compare what it gives back. What the user did not touch must return
 * unchanged, even when the editor cannot offer or resolve it. Two boxes with the same name and
 * different identifiers, made in initTestCase, serve the tests that turn names into references.
 * The current language is a static member shared by all text editors, so tests set it before
 * making one.
 */
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "devgui/editors/ZCMapDelegate.h"
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/editors/values/ZCEditBrowserRefFont.h"
#include "devgui/editors/values/ZCPlataformasSosModel.h"
#include "devgui/formula/ZCEditFormulaIdentificadorList.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "devgui/formula/ZCFormulaIdentificadorListDlg.h"
#include "devgui/formula/ZCFormulaListDlg.h"
#include "devgui/formula/ZCTextoFormula.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "tests/devgui/editors/Teclado.h"

#include <QAction>
#include <QComboBox>
#include <QLineEdit>
#include <QSignalSpy>
#include <QTableWidget>
#include <QtTest>

/// The editors of the values that properties hold.
class TestEditoresValores : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test runs these slots in the order of declaration, and a slot ending in _data supplies
    // the rows for the one it is named after.
    void initTestCase();
    void formulasKeepTheirReferences_data();
    void formulasKeepTheirReferences();
    void aNameMeansTheProjectOfTheFormula();
    void eachLanguageHasItsText_data();
    void eachLanguageHasItsText();
    void textInSeveralLanguages();
    void systemFont();
    void platforms();
    void formulasOfNames();
    void formulasStayWhileAnotherIsLeft();
    void pairsBeyondTheChoicesStay();
    void rowsOfPairs();
    void parametersAsTexts();
};

void TestEditoresValores::initTestCase()
{
    // Two boxes of one name.
    for (const char* id : {"uno.zca", "dos.zca"}) {
        // The identifier goes into stored formulas and the name into shown ones, so the shown text
        // alone cannot tell these two apart.
        ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
        caja->SetIdentificador(QString::fromLatin1(id));
        caja->SetNombre(QStringLiteral("Gestión"));
    }
}

void TestEditoresValores::formulasKeepTheirReferences_data()
{
    QTest::addColumn<QString>("guardada");
    QTest::addColumn<QString>("mostrada");
    QTest::addColumn<QString>("editada");
    QTest::addColumn<QString>("despues");
    const auto fila = [](const char* nombre, const char* guardada, const char* mostrada, const char* editada,
                         const char* despues) {
        QTest::newRow(nombre) << QString::fromUtf8(guardada) << QString::fromUtf8(mostrada)
                              << QString::fromUtf8(editada) << QString::fromUtf8(despues);
    };
    // The stored form puts the box identifier first, the shown form puts the object first and the
    // box name after it. Changing +1 into +2 must lead back to dos.zca, although the same text
    // written afresh means uno.zca, as the last row shows.
    fila("two boxes of one name", "$dos.zca@A+1", "$A@Gestión.app+1", "$A@Gestión.app+2", "$dos.zca@A+2");
    // Both references look alike when shown, so only their order tells them apart. The typed 1+
    // moves both along, which rules out matching them by their position in the text.
    fila("the same object in both", "$dos.zca@A+$uno.zca@A", "$A@Gestión.app+$A@Gestión.app",
         "1+$A@Gestión.app+$A@Gestión.app", "1+$dos.zca@A+$uno.zca@A");
    // The name of a box that is not loaded is unknown and shows as a question mark. Its identifier
    // can then come only from the stored formula.
    fila("a box that is not loaded", "~lejos.zcd@IVA", "~IVA@?", "~IVA@?*2", "~lejos.zcd@IVA*2");
    fila("a new reference", "1", "1", "$B@Gestión.app", "$uno.zca@B");
}

void TestEditoresValores::formulasKeepTheirReferences()
{
    QFETCH(QString, guardada);
    QFETCH(QString, editada);
    const ZCFormula formula(guardada);
    const ZCTextoFormula texto(formula);
    QTEST(texto.GetMostrado(), "mostrada");
    // Text that nobody edited has to give back the very same formula, before any edit is tried.
    QCOMPARE(texto.GetGuardada(0, texto.GetMostrado()), formula);
    QTEST(texto.GetGuardada(0, editada).GetTexto(), "despues");
}

/// Whoever has two solutions open may have called a project alike in both.
void TestEditoresValores::aNameMeansTheProjectOfTheFormula()
{
    for (const char* id : {"uno.zca", "dos.zca"}) {
        ZCMapCaja* caja = GetEstibador()->GetCaja(QLatin1String(id));
        ZCMapObjeto* deQuien = caja->NewObjeto(moConstante);
        ZFormulaEditBrowser linea;
        // The object that owns the formula decides which box an ambiguous name means: the same
        // text gives $uno.zca@A in the first round and $dos.zca@A in the second.
        linea.m_pMapOrigen = deQuien;
        linea.lineEdit()->setText(QStringLiteral("$A@Gestión.app"));
        QCOMPARE(linea.getFormula(), QStringLiteral("$%1@A").arg(QLatin1String(id)));
        ZCEditorFormulasDlg dialogo;
        dialogo.SetOrigen(deQuien, nullptr);
        // The dialog receives the shown text, not the stored one, and must resolve it from the
        // same origin to the same formula as the line.
        dialogo.SetFormulaEditable(0, linea.text(), 0);
        ZCFormula formula;
        dialogo.GetFormula(formula);
        QCOMPARE(formula.GetTexto(), linea.getFormula());
        caja->DeleteObjeto(deQuien);
    }
}

/// People write in their own language, and lose nothing of another one that the project speaks.
void TestEditoresValores::eachLanguageHasItsText_data()
{
    using Textos = QMap<qint32, QString>;
    QTest::addColumn<QLocale>("actual");
    QTest::addColumn<QList<QLocale>>("delProyecto");
    QTest::addColumn<ZCStringsMapIdiomas>("antes");
    QTest::addColumn<QString>("escrito");
    QTest::addColumn<ZCStringsMapIdiomas>("despues");
    const QLocale espanol(QLocale::Spanish, QLocale::Spain), mexicano(QLocale::Spanish, QLocale::Mexico);
    const QLocale ingles(QLocale::English, QLocale::UnitedStates), britanico(QLocale::English, QLocale::UnitedKingdom);
    const qint32 es = ZCStringsMapIdiomas::GetKeyLocale(espanol), en = ZCStringsMapIdiomas::GetKeyLocale(ingles);
    const auto fila = [](const char* nombre, const QLocale& actual, const QList<QLocale>& delProyecto,
                         const Textos& antes, const char* escrito, const Textos& despues) {
        ZCStringsMapIdiomas textos[2];
        textos[0].textos = antes;
        textos[1].textos = despues;
        QTest::newRow(nombre) << actual << delProyecto << textos[0] << QString::fromLatin1(escrito) << textos[1];
    };
    const Textos solo{{es, "Clientes"}}, ambos{{es, "Clientes"}, {en, "Customers"}};
    fila("a translation", ingles, {espanol, ingles}, solo, "Customers", ambos);
    // A British user writes into the project's American English entry; no third language is added.
    fila("by somebody from elsewhere", britanico, {espanol, ingles}, solo, "Customers", ambos);
    // An English speaker sees the Spanish text for want of an English one. Leaving it alone must
    // not store a copy of it as English.
    fila("nothing typed", ingles, {espanol, ingles}, solo, "Clientes", solo);
    fila("his own text", mexicano, {espanol, ingles}, ambos, "Socios", {{es, "Socios"}, {en, "Customers"}});
    // Emptying one's own text removes the entry. In the next row the text on show belongs to
    // Spanish, so emptying it stores an empty English entry and Spanish keeps its own.
    fila("his own text emptied", espanol, {espanol, ingles}, ambos, "", {{en, "Customers"}});
    fila("another one's emptied", ingles, {espanol, ingles}, solo, "", {{es, "Clientes"}, {en, ""}});
    fila("a project in one language", ingles, {espanol}, solo, "Socios", {{es, "Socios"}});
    // The only text is under a language that the project does not have. The new text replaces it
    // there, and no Spanish entry appears beside it.
    fila("a project in one language, with a stray text", espanol, {espanol}, {{en, "Clientes"}}, "Socios",
         {{en, "Socios"}});
    fila("a desktop that the project does not speak", QLocale(QLocale::German), {espanol, ingles}, solo, "Socios",
         {{es, "Socios"}});
}

void TestEditoresValores::eachLanguageHasItsText()
{
    QFETCH(QLocale, actual);
    QFETCH(QList<QLocale>, delProyecto);
    QFETCH(ZCStringsMapIdiomas, antes);
    QFETCH(QString, escrito);
    // The exchange sets the new language as the guard is made, and the guard puts the former one
    // back on every return, including the early one of a failed comparison.
    const auto vuelve = qScopeGuard([suyo = std::exchange(ZCStringsMapIdiomas::m_localeCurrent, actual)] {
        ZCStringsMapIdiomas::m_localeCurrent = suyo;
    });
    ZCEditBrowserIdiomas editor;
    editor.setIdiomas(delProyecto);
    editor.setStringsMapIdiomas(antes);
    editor.setText(escrito);
    // Asking must not change the answer: a first call that altered the editor's state would show
    // in the second.
    for (int veces = 0; veces < 2; ++veces) // a wizard asks at each letter
        QTEST(editor.getStringsMapIdiomas(), "despues");
    editor.show();
    QTest::keyClick(editor.lineEdit(), Qt::Key_F4);
    QVERIFY(QApplication::activePopupWidget());
    // The point lies above and to the left of the pop-up, and a click outside closes it.
    QTest::mouseClick(QApplication::activePopupWidget(), Qt::LeftButton, {}, QPoint(-20, -20));
    QTEST(editor.getStringsMapIdiomas(), "despues"); // he has only looked
}

/// All languages in the pop-up, which opens on one's own.
void TestEditoresValores::textInSeveralLanguages()
{
    const QLocale espanol(QLocale::Spanish, QLocale::Spain), ingles(QLocale::English, QLocale::UnitedStates);
    ZCStringsMapIdiomas::m_localeCurrent = espanol;
    ZCEditBrowserIdiomas editor;
    // Spanish comes second on purpose of the check: the text typed below must land in the current
    // language's cell, not in the first one.
    editor.setIdiomas({ingles, espanol});
    ZCStringsMapIdiomas textos;
    textos.textos.insert(ZCStringsMapIdiomas::GetKeyLocale(ingles), QStringLiteral("Name"));
    editor.setStringsMapIdiomas(textos);
    editor.show();
    // Opens the pop-up, types into the cell that has the focus and returns that cell, or null when
    // no pop-up opened or something other than a line edit has the focus.
    const auto escribe = [&](const char* texto) {
        QTest::keyClick(editor.lineEdit(), Qt::Key_F4);
        QWidget* popup = QApplication::activePopupWidget();
        auto* celda = popup ? qobject_cast<QLineEdit*>(popup->focusWidget()) : nullptr;
        if (celda)
            QTest::keyClicks(celda, QString::fromLatin1(texto));
        return celda;
    };
    QLineEdit* celda = escribe("Nombre");
    QVERIFY(celda);
    // Return stores the cell first, and so does a click beside the pop-up.
    QTest::keyClick(celda, Qt::Key_Return);
    QVERIFY(!QApplication::activePopupWidget());
    QCOMPARE(editor.text(), QStringLiteral("Nombre"));
    // The cell holds Nombre by now, and the expected text is Apodo alone, so typing has to replace
    // the content instead of adding to it.
    QVERIFY(escribe("Apodo"));
    QTest::mouseClick(QApplication::activePopupWidget(), Qt::LeftButton, {}, QPoint(-20, -20));
    QVERIFY(!QApplication::activePopupWidget());
    QCOMPARE(editor.text(), QStringLiteral("Apodo"));
    QCOMPARE(editor.getStringsMapIdiomas().GetString(ingles), QStringLiteral("Name"));
}

void TestEditoresValores::systemFont()
{
    ZCEditBrowserRefFont editor(nullptr, nullptr);
    QSignalSpy espia(&editor, &ZLineEditBrowser::editingFinished);
    // Actions are found by their visible caption, so a changed caption has to be changed here too.
    const auto accion = [&](const char* texto) {
        for (QAction* a : editor.actions())
            if (a->text() == QString::fromUtf8(texto))
                return a;
        return static_cast<QAction*>(nullptr);
    };
    accion("Negrita")->trigger();
    accion("Aumentar tamaño")->trigger();
    accion("Aumentar tamaño")->trigger();
    accion("Tachado")->trigger();
    // Each of the four actions announces its own end of editing, none of them twice.
    QCOMPARE(espia.count(), 4);
    // Each flag starts as the opposite of what is expected, so a getter that left one untouched
    // would be noticed. Two enlargements add up to 1.0, which makes each step 0.5.
    bool negrita = false, cursiva = true, tachado = false, subrayado = true;
    double cambio = 0;
    editor.GetFont().getSistemaFont(negrita, cursiva, tachado, subrayado, cambio);
    QVERIFY(negrita && !cursiva && tachado && !subrayado);
    QCOMPARE(cambio, 1.0);
}

void TestEditoresValores::platforms()
{
    ZCPlataformasSosModel modelo(true);
    const QModelIndex todas = modelo.index(0, 0);
    QCOMPARE(modelo.GetPlatformSO(todas), ZSysInfo::OsUnknow);
    QCOMPARE(modelo.rowCount(todas), 4);
    for (ZSysInfo::ePlatformSO so : {ZSysInfo::OsWin7, ZSysInfo::OsLINUX, ZSysInfo::OsAllWindowsBased}) {
        const QModelIndex index = modelo.GetIndexPlatformSO(so);
        QVERIFY(index.isValid());
        QCOMPARE(modelo.GetPlatformSO(index), so);
    }
    // A value that the model does not hold gives an invalid index, not the row that stands for all
    // platforms.
    QVERIFY(!modelo.GetIndexPlatformSO(ZSysInfo::ePlatformSO(9999)).isValid());
}

void TestEditoresValores::formulasOfNames()
{
    const QStringList nombres{QStringLiteral("A"), QStringLiteral("B"), QStringLiteral("C")};
    const auto acepta = [&](const QList<ZCFormula>& formulas) {
        ZCFormulaListDlg dialogo(nullptr, nullptr, &nombres, formulas, QString(), nullptr);
        dialogo.accept();
        return dialogo.m_aFormulas;
    };
    const ZCFormula x(QStringLiteral("X")), nada;
    QCOMPARE(acepta({x}), QList<ZCFormula>{x});
    // A formula belongs to the name at its position, so the empty one in front must stay, while
    // empty ones at the end are dropped: three go in and two come out.
    QCOMPARE(acepta({nada, x, nada}), (QList<ZCFormula>{nada, x}));
    QCOMPARE(acepta({nada, nada}), QList<ZCFormula>{});
    QCOMPARE(acepta({x, x, x, x, x}).size(), 5); // more than there are names now
    // A name without a formula is listed bare, as C is here.
    QCOMPARE(ZCTextoFormula::Resumen(nombres, {x, x}), QStringLiteral("A(X), B(X), C"));
}

/// Escape takes back what is typed in one of them.
void TestEditoresValores::formulasStayWhileAnotherIsLeft()
{
    const QStringList nombres{QStringLiteral("A"), QStringLiteral("B")};
    for (const bool hayOtra : {true, false}) {
        ZCFormulaListDlg dialogo(nullptr, nullptr, &nombres, {ZCFormula(QStringLiteral("X"))}, QString(), nullptr);
        // Made before exec, which blocks; the keys arrive while the dialog runs. In the first
        // round 1 replaces X, Escape takes back only the 2, and 3 takes its place. In the second
        // nothing but the 2 was typed, and Escape ends the dialog.
        const Teclado teclado(hayOtra ? QStringLiteral("'1' Tab '2' Escape '3' Return")
                                      : QStringLiteral("Tab '2' Escape"));
        QCOMPARE(dialogo.exec() == QDialog::Accepted, hayOtra);
        QVERIFY(teclado.HaTerminado());
        if (hayOtra)
            QCOMPARE(dialogo.m_aFormulas,
                     (QList<ZCFormula>{ZCFormula(QStringLiteral("1")), ZCFormula(QStringLiteral("3"))}));
    }
}

void TestEditoresValores::pairsBeyondTheChoicesStay()
{
    ZCEnumList choices;
    choices.addItem(QStringLiteral("A"), QVariant::fromValue(ZCIdentificadorPrimario("A")));
    const QList<QPair<ZCIdentificadorPrimario, ZCFormula>> pares{
        {ZCIdentificadorPrimario("VIEJO"), ZCFormula(QStringLiteral("1"))},
        {ZCIdentificadorPrimario("A"), ZCFormula(QStringLiteral("2"))}};
    ZCFormulaIdentificadorListDlg dialogo(nullptr, nullptr, choices, pares, QString(), nullptr);
    dialogo.show(); // opens the first cell, whose identifier is not offered
    auto* tabla = dialogo.findChild<QTableWidget*>();
    auto* combo = tabla->findChild<QComboBox*>();
    QVERIFY(combo);
    // Opening the list and pressing Return without choosing must not put A, the only choice, in
    // the place of VIEJO.
    combo->showPopup();
    QTest::keyClick(QApplication::activePopupWidget()->focusWidget(), Qt::Key_Return);
    combo->hidePopup();
    // Moving to the other row makes the first cell hand over its value before the dialog is
    // accepted.
    tabla->setCurrentCell(1, 0);
    dialogo.accept();
    QCOMPARE(dialogo.m_aFormulas, pares);
}

void TestEditoresValores::rowsOfPairs()
{
    const auto id = [](const char* texto) { return ZCIdentificadorPrimario(texto); };
    QList<QVariant> valores;
    for (const char* texto : {"A", "B", "C"})
        valores.append(QVariant::fromValue(id(texto)));
    ZCEditFormulaIdentificadorList editor(QStringLiteral("Campos"), QIcon());
    QSignalSpy espia(&editor, &ZCEditFormulaIdentificadorList::itemModificado);
    editor.reInit({{id("A"), ZCFormula()}, {id("C"), ZCFormula()}}, nullptr, nullptr, valores);
    QCOMPARE(editor.GetCurrentItem(), -1);
    // The new row takes the first value not yet used. A and C are taken, so B is appended at
    // position 2 and becomes the current one.
    editor.NewItem();
    QCOMPARE(editor.m_aFormulas.last().first, id("B"));
    QCOMPARE(editor.GetCurrentItem(), 2);
    editor.NewItem(); // all are used
    QCOMPARE(editor.m_aFormulas.size(), 3);
    QCOMPARE(espia.count(), 1);
    // The order goes from A, C, B to A, B, C, and the current row follows the one that moved.
    editor.SubirItem(2);
    QCOMPARE(editor.GetCurrentItem(), 1);
    QCOMPARE(editor.m_aFormulas.at(1).first, id("B"));
    // Raising the first row and lowering the last do nothing, and neither does deleting a row that
    // does not exist. Only A goes, which leaves B and C.
    editor.SubirItem(0);
    editor.BajarItem(2);
    editor.DeleteItem(0);
    editor.DeleteItem(7);
    QCOMPARE(editor.m_aFormulas.size(), 2);
    QCOMPARE(editor.m_aFormulas.first().first, id("B"));
    // Still the one signal of the first NewItem: moving and deleting rows do not emit this one.
    QCOMPARE(espia.count(), 1);
}

void TestEditoresValores::parametersAsTexts()
{
    const QList<ZCFormula> formulas{ZCFormula(QStringLiteral("F(1,2)")), ZCFormula(QStringLiteral("\"a,b\""))};
    const QString texto = ZCMapDelegate::VariantToStringVariable(QVariant::fromValue(formulas), tdListaFormulas);
    // A comma parts the formulas only outside parentheses and quotes. This text must come back as
    // two formulas, where a plain split at commas would give four pieces.
    QCOMPARE(texto, QStringLiteral("F(1,2),\"a,b\""));
    QCOMPARE(ZCMapDelegate::StringVariableToVariant(texto, tdListaFormulas).value<QList<ZCFormula>>(), formulas);
    QCOMPARE(ZCMapDelegate::VariantToStringVariable(1, tdBool), QStringLiteral("1"));
}

QTEST_MAIN(TestEditoresValores)
#include "tst_editores_valores.moc"
