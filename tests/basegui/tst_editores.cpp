/*
 * Checks editors for text, numbers, dates, lists and trees the way people use them: by keys,
 * clicks, the clipboard and changes of window. Most tests put new editors into a Formulario,
 * verify that its window is active, and then type with Teclea and Pulsa, which follow the focus
 * from field to field. Leaving a field settles its value, so many tests end with a Tab before they
 * compare what is stored with what is shown. Two rules come back in many of them: what cannot be
 * understood stays written while the old value is kept, and nobody loses what he has typed.
 */
#include "basegui/display/ZCCalendar.h"
#include "basegui/editors/PideFicheroNuevo.h"
#include "basegui/editors/PideFuente.h"
#include "basegui/editors/TodasLasTeclas.h"
#include "basegui/editors/ZCComboLista.h"
#include "basegui/editors/ZCComboTree.h"
#include "basegui/editors/ZCEditBrowserEstilos.h"
#include "basegui/editors/ZCEditBrowserStringList.h"
#include "basegui/editors/ZCEditBrowserTexto.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZCListBoxCheck.h"
#include "basegui/editors/ZCPaletaWidget.h"
#include "basegui/editors/ZDateEditBrowser.h"
#include "basegui/editors/ZDateTimeEditBrowser.h"
#include "basegui/editors/ZLineEditBrowser.h"
#include "basegui/editors/ZNumberSpinBoxBrowser.h"
#include "basegui/editors/ZTextEdit.h"
#include "basegui/editors/ZTimeEdit.h"
#include "basegui/models/ZCTreeView.h"
#include "basegui/reports/ZCTrabajoImpresion.h"
#include "tests/basegui/RuedaDelRaton.h"

#include <QCheckBox>
#include <QClipboard>
#include <QFontDialog>
#include <QLabel>
#include <QListView>
#include <QMenu>
#include <QMessageBox>
#include <QPrintDialog>
#include <QPrinter>
#include <QPushButton>
#include <QScreen>
#include <QShortcut>
#include <QSpinBox>
#include <QStandardItemModel>
#include <QStyledItemDelegate>
#include <QTableWidget>
#include <QToolBar>
#include <QVBoxLayout>
#include <QtTest>

#include <cmath>

namespace {
/// A window with some editors one below the other, the first with the focus.
class Formulario : public QWidget
{
public:
    // The layout makes the form the parent of the editors, so they are created with new in the
    // tests and go with the form. The list must not be empty, as its first editor gets the focus.
    explicit Formulario(const QList<QWidget*>& editores)
    {
        auto* layout = new QVBoxLayout(this);
        for (QWidget* editor : editores)
            layout->addWidget(editor);
        show();
        activateWindow();
        m_listo = QTest::qWaitForWindowActive(this);
        // Activating the window may already have focused the first editor. Focus is taken away
        // first, so that the next line really brings a focus event, and one with the reason of the
        // Tab key.
        setFocus();
        editores.first()->setFocus(Qt::TabFocusReason);
    }

    // Whether the window became active. QVERIFY cannot end a test from within a constructor, so
    // each test checks this itself before it types.
    bool m_listo;
};

/// Types as a person does: into whatever has the focus.
void Teclea(const QString& texto) { QTest::keyClicks(QApplication::focusWidget(), texto); }
// Sends one key to where a person's key would go. An open popup comes before the focused widget,
// since it takes the keyboard while the focus may still be reported in the field below.
void Pulsa(Qt::Key tecla, Qt::KeyboardModifiers modifiers = Qt::NoModifier)
{
    QWidget* widget =
        QApplication::activePopupWidget() ? QApplication::activePopupWidget() : QApplication::focusWidget();
    // Within a popup or a composed editor the key belongs to the child that has its focus.
    if (widget->focusWidget())
        widget = widget->focusWidget();
    QTest::keyClick(widget, tecla, modifiers);
}

// Counts how often the button is pressed instead of opening anything, so that key, mouse and
// button can be compared by number.
class Elector : public ZLineEditBrowser
{
public:
    using ZLineEditBrowser::ZLineEditBrowser;
    int m_veces = 0;

protected:
    void onPressBrowser() override { ++m_veces; }
};

/// Cells whose editors are browsers of three kinds.
class Delegado : public QStyledItemDelegate
{
public:
    // The column alone decides the kind: text, number, date. The base class then carries the value
    // between the cell and the editor, and the editor belongs to the parent it is given.
    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex& index) const override
    {
        ZAbstractBrowser* editor = nullptr;
        if (index.column() == 0)
            editor = new ZLineEditBrowser(padre);
        else if (index.column() == 1)
            editor = new ZNumberSpinBoxBrowser(padre, true);
        else
            editor = new ZDateEditBrowser(padre);
        editor->SetCaptureAndSendTabs();
        return editor;
    }
};

/// Types a name and Return into a dialog, and wants to keep the file of that name when he is asked first.
class QuienGuarda : public QTimer
{
public:
    // How many questions have been answered. It also chooses the answer: the first is No, later
    // ones are Yes.
    int preguntas = 0;

    // Takes the object name of the line to fill in and the text for it. It must exist before the
    // dialog opens, because the dialog blocks the test and only timers run inside its event loop.
    QuienGuarda(const char* campo, const QString& nombre)
    {
        connect(this, &QTimer::timeout, this, [=] {
            QWidget* dialogo = QApplication::activeModalWidget();
            if (auto* pregunta = qobject_cast<QMessageBox*>(dialogo)) {
                // After the No the dialog is back and gets the name again; the Yes that follows
                // lets it close. A complete run therefore ends with preguntas at 2.
                pregunta->button(preguntas++ ? QMessageBox::Yes : QMessageBox::No)->click();
            } else if (dialogo) {
                dialogo->findChild<QLineEdit*>(campo)->setText(nombre);
                // Not from here: a timer does not run in what it has opened itself.
                QTimer::singleShot(0, dialogo, [dialogo] { QTest::keyClick(dialogo, Qt::Key_Return); });
            }
        });
        // Keeps ticking, because the dialog, the question and the dialog again come one after the
        // other.
        start(50);
    }
};
} // namespace

class tst_editores : public QObject
{
    Q_OBJECT

private slots:
    // The expectations are Spanish unless a test sets another language: a decimal comma, points
    // between thousands, and the day before the month.
    void initTestCase() { QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain)); }

    // The name of each row is what gets typed. An ending is added unless the name already has one.
    void aNewFileHasItsEnding_data()
    {
        QTest::addColumn<QString>("filtros");
        QTest::addColumn<QString>("guardado");
        const QString papel = QStringLiteral("Impresos (*.pdf *.ps)");
        QTest::newRow("saldos") << papel << "saldos.pdf";
        // What follows the last point is not always an ending: neither .2027 nor the .A of the
        // next row is among those of the filter, so .pdf is added. Gómez.PS keeps its own, as
        // capitals make no difference.
        QTest::newRow("Saldos a 11.01.2027") << papel << "Saldos a 11.01.2027.pdf";
        QTest::newRow("Gómez, S.A") << papel << "Gómez, S.A.pdf";
        QTest::newRow("Gómez.PS") << papel << "Gómez.PS";
        // Without a filter, .01 is still taken for part of a date, while .txt is left as it is.
        QTest::newRow("bajado el 11.01") << QString() << "bajado el 11.01.pdf";
        QTest::newRow("bajado.txt") << QString() << "bajado.txt";
    }

    /// With it, people are asked before the file of that name goes, and may choose again.
    void aNewFileHasItsEnding()
    {
        QFETCH(QString, filtros);
        QFETCH(QString, guardado);
        const QTemporaryDir carpeta;
        const QString ruta = carpeta.filePath(guardado);
        // Creates an empty file under the final name, ending included. Without it nobody would be
        // asked, and this also shows that the question is about the completed name and not about
        // the typed one.
        QVERIFY(QFile(ruta).open(QIODevice::WriteOnly));
        // The tag is stored as UTF-8, which matters for the accent in Gómez.
        QuienGuarda persona("fileNameEdit", QString::fromUtf8(QTest::currentDataTag()));
        QCOMPARE(PideFicheroNuevo(nullptr, "Guardar", carpeta.filePath("."), filtros, "pdf"), ruta);
        QCOMPARE(persona.preguntas, 2);
    }

    /// On a computer without printers. Here, too, people are asked before a file goes, and may choose again.
    void aPrintedFileHasItsEnding()
    {
        const QTemporaryDir carpeta;
        const QString escrito = carpeta.filePath("Saldos a 11.01.2027");
        // The existing file has the ending that the typed name lacks, so the question can only
        // come after the ending has been added.
        QVERIFY(QFile(escrito + ".pdf").open(QIODevice::WriteOnly));
        QPrinter impresora;
        QuienGuarda persona("filename", escrito);
        QVERIFY(ZCTrabajoImpresion::Pregunta(impresora, nullptr, "Saldos", {}, {}));
        QCOMPARE(impresora.outputFileName(), escrito + ".pdf");
        QCOMPARE(persona.preguntas, 2);
    }

    /// It is written without its thousands as soon as it has the keyboard.
    void numeroMarcadoSeReemplaza()
    {
        auto* numero = new ZNumberSpinBox;
        numero->setRange(0, 99999);
        numero->SetFormatoNumerico(ZNumberSpinBox::FormatoMoneda);
        numero->setValue(24374);
        Formulario formulario({new ZLineEdit, numero});
        QVERIFY(formulario.m_listo);
        // The number is marked before it has the focus. When the focus comes and the text is
        // rewritten from 24.374,00 to the plain form, the mark has to survive, or 500 would be put
        // in between.
        numero->selectAll();
        numero->setFocus(Qt::ActiveWindowFocusReason);
        Teclea("500");
        QCOMPARE(numero->valueText(), QString("500"));
    }

    /// What is typed replaces the whole value, unless people have put the cursor into it.
    void elRatonMarcaElNumero_data()
    {
        QTest::addColumn<QString>(
            "gestos"); ///< c: a click before the second letter, C: before the last, d: a double one
        QTest::addColumn<QString>("texto");
        // The starting text is 14,90 in every row. The other letters are: t arrives by Tab, f goes
        // to the other field, e presses End, s sweeps over the first two letters, r slips by two
        // dots, and a blank waits until a click can no longer belong to a double one. Digits are
        // typed.
        const auto fila = [](const char* nombre, const char* gestos, const char* texto) {
            QTest::newRow(nombre) << gestos << texto;
        };
        fila("one click", "c5", "5");
        // The first click marks everything. After the pause the second one sets the cursor before
        // the last letter, 14,9|0, where the 5 goes in.
        fila("the next one puts the cursor there", "c C5", "14,950");
        fila("after Tab, too", "t c5", "5");
        fila("a double one, before the comma", "d25", "25");
        fila("a double one, behind the comma", "D25", "25");
        fila("one and a double one", "c D25", "25");
        fila("one click, and the end", "ce5", "14,905");
        // What is half typed is not marked by a click: 123 has replaced the value, the cursor goes
        // to 1|23, and the 5 makes 1523.
        fila("half typed, one click", "c123 c5", "1523");
        fila("half typed, a double one", "c123 d5", "5");
        // Only the 14 is marked by the sweep, so the rest stays and gives 5,90.
        fila("swept over a part", "s5", "5,90");
        // Leaving the field ends the exception: the next click counts as a first one again.
        fila("somewhere else in between", "c C f c5", "5");
        fila("slipped a little", "r5", "5");
    }

    void elRatonMarcaElNumero()
    {
        QFETCH(QString, gestos);
        auto* numero = new ZNumberSpinBox;
        numero->setRange(0, 9999999);
        auto* fuera = new ZLineEdit;
        Formulario formulario({fuera, numero});
        QVERIFY(formulario.m_listo);
        numero->setValue(14.9);
        auto* linea = numero->findChild<QLineEdit*>();
        // Walks along the line until a click there would put the cursor at the given letter, so
        // the places hold for any font.
        const auto antesDe = [linea](int letra) {
            int x = 0;
            while (x < linea->width() && linea->cursorPositionAt({x, linea->height() / 2}) < letra)
                ++x;
            return QPoint(x, linea->height() / 2);
        };
        for (const QChar gesto : qAsConst(gestos)) {
            const bool alFinal = gesto.isUpper();
            // Worked out anew for each gesture, since the text may have changed in the meantime. A
            // capital means the place before the last letter.
            const QPoint donde = antesDe(alFinal ? linea->text().size() - 1 : 1);
            switch (gesto.toLower().toLatin1()) {
            case 'c': QTest::mouseClick(linea, Qt::LeftButton, {}, donde); break;
            case 'd': QTest::mouseDClick(linea, Qt::LeftButton, {}, donde); break;
            case 's':
            case 'r':
                // A sweep starts before the first letter. A slip starts one dot left of the place
                // where the cursor position changes from 0 to 1.
                QTest::mousePress(linea, Qt::LeftButton, {}, antesDe(gesto == 's' ? 0 : 1) - QPoint(gesto == 'r', 0));
                // The list has one element and only gives the end point its name: before the third
                // letter for a sweep, and one dot beyond the changing place for a slip. So a slip
                // does cross a letter's border and must still count as a click.
                for (const QPoint& x : {gesto == 's' ? antesDe(2) : donde + QPoint(1, 0)}) {
                    // The move must carry the left button as held, or the line would not take it
                    // for marking text.
                    QMouseEvent mueve(QEvent::MouseMove, x, linea->mapToGlobal(x), Qt::NoButton, Qt::LeftButton, {});
                    QApplication::sendEvent(linea, &mueve);
                    QTest::mouseRelease(linea, Qt::LeftButton, {}, x);
                }
                break;
            case 't': numero->setFocus(Qt::TabFocusReason); break;
            case 'f': fuera->setFocus(); break;
            case 'e': Pulsa(Qt::Key_End); break;
            // Longer than the interval for double clicks, so that the next click stands alone.
            case ' ': QTest::qWait(QApplication::doubleClickInterval() + 20); break;
            default: Teclea(gesto);
            }
        }
        QTEST(numero->text(), "texto");
    }

    /// Its keys are arrows then, and the comma deletes.
    void elTecladoNumericoSinNumerosNoCambiaNada()
    {
        auto* numero = new ZNumberSpinBox;
        auto* fecha = new ZDateEdit;
        // A spin box of Qt itself, to show that the wrapper gives it the same manners as the
        // editors written here.
        auto* deQt = new TodasLasTeclas<QSpinBox>;
        auto* lista = new ZCComboLista;
        // The list is set to the middle one of three rows, so that an arrow in either direction
        // would change it if it got through.
        lista->addItems({"4 %", "10 %", "21 %"});
        Formulario formulario({numero, fecha, deQt, lista});
        QVERIFY(formulario.m_listo);
        // Shortcuts of the form on Insert and Delete. The keys of the keypad must not reach them
        // either, so this stays at zero.
        int ordenes = 0;
        for (const Qt::Key tecla : {Qt::Key_Insert, Qt::Key_Delete})
            connect(new QShortcut(tecla, &formulario), &QShortcut::activated, [&ordenes] { ++ordenes; });
        numero->setValue(16.5);
        fecha->setDate({2027, 3, 15});
        deQt->setValue(16);
        lista->setCurrentIndex(1);
        const char* const propiedades[] = {"text", "text", "text", "currentText"};
        int i = 0;
        for (QWidget* campo : QList<QWidget*>{numero, fecha, deQt, lista}) {
            // Spin boxes and the date show their text in one property and the list in another, so
            // the name is taken from the array in the same order as the fields.
            const auto texto = [campo, propiedad = propiedades[i++]] { return campo->property(propiedad).toString(); };
            const QString antes = texto();
            campo->setFocus(Qt::TabFocusReason);
            for (const Qt::Key tecla :
                 {Qt::Key_Insert, Qt::Key_End, Qt::Key_Down, Qt::Key_PageDown, Qt::Key_Left, Qt::Key_Clear,
                  Qt::Key_Right, Qt::Key_Home, Qt::Key_Up, Qt::Key_PageUp, Qt::Key_Delete}) {
                // The modifier marks the key as one of the keypad. Each key is compared at once,
                // so that two opposite arrows cannot hide each other's effect.
                QTest::keyClick(formulario.windowHandle(), tecla, Qt::KeypadModifier);
                QCOMPARE(texto(), antes);
            }
            // Those that are nothing else still are.
            QTest::keyClick(formulario.windowHandle(), Qt::Key_Up, Qt::ControlModifier);
            QVERIFY(texto() != antes);
        }
        QCOMPARE(ordenes, 0);
        // The same keypad with its numbers on: the digit is typed, and replaces the value that Tab
        // has marked.
        numero->setFocus(Qt::TabFocusReason);
        QTest::keyClick(formulario.windowHandle(), Qt::Key_8, Qt::KeypadModifier);
        QCOMPARE(numero->text(), QString("8"));
    }

    /// A handler may close the form as soon as it hears of the value.
    void quienOyeElValorPuedeDestruirElEditor()
    {
        auto* numero = new ZNumberSpinBox;
        auto* fecha = new ZDateEdit;
        // Without tracking, the value is told when the field is left and not with the first key,
        // so the signal comes in the middle of handling the loss of focus.
        numero->setKeyboardTracking(false);
        // Deletes the sender from within its own signal. After sending it, the editor must not
        // touch its members any more, here and in the date below.
        connect(numero, &ZNumberSpinBox::valueTextChanged, [numero] { delete numero; });
        connect(fecha, &ZCEditFechaHora::dateTimeChanged, [fecha] { delete fecha; });
        auto* linea = new ZLineEdit;
        Formulario formulario({linea, numero, fecha});
        QVERIFY(formulario.m_listo);
        // A QPointer turns null when its widget is destroyed, which proves that the signal was
        // sent and its handler ran.
        for (const QPointer<QWidget> editor : QList<QWidget*>{numero, fecha}) {
            editor->setFocus();
            Teclea("1");
            linea->setFocus();
            QVERIFY(!editor);
        }
    }

    // The value is the plain number with a point; the text is what the field shows after Tab. The
    // field starts at 5, and its limits are -999999 and 999999.
    void numeroTecleado_data()
    {
        QTest::addColumn<QString>("teclas");
        QTest::addColumn<QString>("valor");
        QTest::addColumn<QString>("texto");
        QTest::newRow("the decimal point of the keypad") << "1234.5"
                                                         << "1234.5"
                                                         << "1.234,50 €";
        QTest::newRow("the comma of the language") << "1234,5"
                                                   << "1234.5"
                                                   << "1.234,50 €";
        QTest::newRow("negative") << "-7"
                                  << "-7"
                                  << "-7,00 €";
        // What is none stays, and the value is the last one on the way there.
        QTest::newRow("letters") << "1a2"
                                 << "1"
                                 << "1a2";
        QTest::newRow("a third decimal") << "12,345"
                                         << "12.34"
                                         << "12,345";
        // The first six nines are still within the limit and become the value; the seventh leads
        // beyond it and is only shown.
        QTest::newRow("beyond the range") << "9999999"
                                          << "999999"
                                          << "9999999";
        // Unlike the wrong texts before, a lone sign is given up: both the old value and its text
        // come back.
        QTest::newRow("a sign alone is no number") << "-"
                                                   << "5"
                                                   << "5,00 €";
    }

    void numeroTecleado()
    {
        QFETCH(QString, teclas);
        auto* numero = new ZNumberSpinBox;
        numero->setRange(-999999, 999999);
        numero->SetFormatoNumerico(ZNumberSpinBox::FormatoMoneda);
        numero->setValue(5);
        Formulario formulario({numero, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        Teclea(teclas);
        Pulsa(Qt::Key_Tab);
        QTEST(numero->valueText(), "valor");
        // The space before the currency sign may be one that does not break; it is made a plain
        // one to compare with the table.
        QTEST(numero->text().replace(QChar(0xA0), QLatin1Char(' ')), "texto");
        // There is a reason to show exactly when the input is not acceptable, whichever row it is.
        QCOMPARE(numero->GetMotivo().isEmpty(), numero->hasAcceptableInput());
    }

    void losPuntosSeparanMillares_data()
    {
        QTest::addColumn<QString>("pegado");
        QTest::addColumn<QString>("valor"); ///< empty: it is none, and stays
        // The pasted text also names its row. An empty value means that the text is refused as a
        // number but stays in the field.
        const auto fila = [](const char* pegado, const char* valor) { QTest::newRow(pegado) << pegado << valor; };
        fila("1.234,5", "1234.5");
        fila("1.234.567", "1234567");
        fila("-1.234 €", "-1234");
        fila("€ 12", "12");
        fila("-€12", "-12");
        fila("12,50€", "12.5");
        fila("12€50", "");
        // Two digits behind a single point cannot be a group of thousands, so the point is taken
        // for the decimal one.
        fila("12.50", "12.5");
        // These three have more than two digits behind the point and are no proper groups either:
        // nobody writes 0.500 for five hundred, 1.2345 has four digits in its group, and 1234.567
        // has four before it. They are refused rather than guessed.
        fila("0.500", "");
        fila("1.2345", "");
        fila("1234.567", "");
        fila("12 50", "");
    }

    void losPuntosSeparanMillares()
    {
        QFETCH(QString, pegado);
        QFETCH(QString, valor);
        auto* numero = new ZNumberSpinBox;
        numero->setRange(-9999999, 9999999);
        numero->setValue(5);
        Formulario formulario({numero, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        // Goes through the clipboard, so the text arrives in one piece and not key by key. It
        // replaces the 5 that the focus has marked.
        QApplication::clipboard()->setText(pegado);
        Pulsa(Qt::Key_V, Qt::ControlModifier);
        Pulsa(Qt::Key_Tab);
        // A refused text leaves the value at 5, and the field still shows exactly what was pasted.
        QCOMPARE(numero->valueText(), valor.isEmpty() ? QString("5") : valor);
        if (valor.isEmpty())
            QCOMPARE(numero->text(), pegado);
        QCOMPARE(numero->hasAcceptableInput(), !valor.isEmpty());
    }

    void cadaLenguaEscribeSusNumeros_data()
    {
        QTest::addColumn<QLocale>("lengua");
        QTest::addColumn<int>("decimales");
        QTest::addColumn<QString>("tecleado");
        QTest::addColumn<QString>("valor"); ///< empty: it is none
        // For each language, what a group of three zeros means behind a point and behind a comma.
        // Where that mark separates thousands it is 1000; otherwise it is none, as somebody may
        // have meant either. In French neither mark separates thousands, so both are refused.
        const struct
        {
            QLocale lengua;
            QString punto, coma; ///< what "1.000" and "1,000" are
        } lenguas[] = {{{QLocale::Spanish, QLocale::Spain}, "1000", ""},
                       {{QLocale::English, QLocale::UnitedStates}, "", "1000"},
                       {{QLocale::German, QLocale::Germany}, "1000", ""},
                       {{QLocale::French, QLocale::France}, "", ""}};
        for (const auto& una : lenguas) {
            const auto fila = [&una](int decimales, const QString& tecleado, const QString& valor) {
                // The decimals are part of the row name because the same text comes back with
                // another number of them.
                QTest::addRow("%s %s, %d", qPrintable(una.lengua.name()), qPrintable(tecleado), decimales)
                    << una.lengua << decimales << tecleado << valor;
            };
            // With one digit behind it, either mark is the decimal one in each of the four
            // languages.
            fila(2, "3,5", "3.5");
            fila(2, "3.5", "3.5");
            fila(2, "1.000", una.punto);
            fila(2, "1,000", una.coma);
            // A field without decimals gives the same answers as one with two.
            fila(0, "1.000", una.punto);
            fila(0, "1,000", una.coma);
            // With so many decimals it could be either, and is the decimal point at once.
            fila(3, "1.250", "1.25");
            fila(3, "1,250", "1.25");
        }
    }

    void cadaLenguaEscribeSusNumeros()
    {
        QFETCH(QLocale, lengua);
        QFETCH(int, decimales);
        QFETCH(QString, tecleado);
        QFETCH(QString, valor);
        auto* numero = new ZNumberSpinBox;
        // The language of the widget itself counts here, and not the default one set at the start.
        numero->setLocale(lengua);
        numero->setDecimals(decimales);
        numero->setRange(0, 999999);
        Formulario formulario({numero, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        Teclea(tecleado);
        // With three decimals the mark may be rewritten while it is typed, so the text is compared
        // only for fewer.
        if (decimales < 3)
            QCOMPARE(numero->text(), tecleado);
        Pulsa(Qt::Key_Tab);
        QCOMPARE(numero->hasAcceptableInput(), !valor.isEmpty());
        if (valor.isEmpty())
            QCOMPARE(numero->text(), tecleado);
        else
            QCOMPARE(numero->valueText(), valor);
    }

    /// In a step of its own, by keys and by Qt's menu.
    void loPegadoSeDeshace()
    {
        auto* linea = new ZLineEdit;
        // The last of the four entries changes the text that comes in, here a curly apostrophe
        // into a plain one.
        linea->SetLetras({0, nullptr, nullptr, [](QString& texto) { texto.replace(QChar(0x2019), '\''); }});
        Formulario formulario({linea, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        // Comes with a line end, as copied lines do. It must not show up in the field, nor as a
        // step of its own when undoing.
        QApplication::clipboard()->setText(QStringLiteral("L\u2019Eau\r\n"));
        // Four ways: by keys or by the menu, and over the marked text or behind it.
        for (const bool porMenu : {false, true})
            for (const bool encima : {false, true}) {
                linea->clear();
                Teclea("Calle");
                if (encima)
                    Pulsa(Qt::Key_A, Qt::ControlModifier);
                if (porMenu) {
                    // The caller owns this menu. It must live until the action has been triggered,
                    // since its actions belong to it.
                    const std::unique_ptr<QMenu> menu(linea->createStandardContextMenu());
                    const QList<QAction*> ordenes = menu->actions();
                    const auto pega = std::find_if(ordenes.begin(), ordenes.end(), [](const QAction* orden) {
                        return orden->text().contains("Paste");
                    });
                    QVERIFY(pega != ordenes.end());
                    (*pega)->trigger();
                } else {
                    Pulsa(Qt::Key_V, Qt::ControlModifier);
                }
                const QString pegado = encima ? "L'Eau" : "CalleL'Eau";
                QCOMPARE(linea->text(), pegado);
                // The letter typed next must not melt into the pasted text: the first undo takes
                // away only the 1, the second the whole paste, and brings back Calle even where it
                // had been replaced.
                Teclea("1");
                Pulsa(Qt::Key_Z, Qt::ControlModifier);
                QCOMPARE(linea->text(), pegado);
                Pulsa(Qt::Key_Z, Qt::ControlModifier);
                QCOMPARE(linea->text(), QString("Calle"));
            }
        // Calle is what the last undo has left. A field that is only read takes nothing from the
        // clipboard.
        linea->setReadOnly(true);
        Pulsa(Qt::Key_V, Qt::ControlModifier);
        QCOMPARE(linea->text(), QString("Calle"));
    }

    void loQueNoCabeEnUnaLineaSigueEscrito()
    {
        auto* linea = new ZLineEdit;
        // Brings texts that look alike to one form: a plain apostrophe, no marks of zero width,
        // and accents joined to their letters.
        const auto iguala = [](QString& texto) {
            texto.replace(QChar(0x2019), '\'').remove(QChar(0x200b));
            texto = texto.normalized(QString::NormalizationForm_C);
        };
        // At most 8 letters, and only those that the function allows. The check has to come after
        // the adjustment, as the curly apostrophe lies outside what is allowed.
        linea->SetLetras({8, [](QChar c) { return c < '~'; }, nullptr, iguala});
        Formulario formulario({linea, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        // What only looks different is no loss.
        QApplication::clipboard()->setText(QStringLiteral("L\u2019Eau -"));
        Pulsa(Qt::Key_V, Qt::ControlModifier);
        QCOMPARE(linea->text(), QString("L'Eau -"));
        QVERIFY(linea->hasAcceptableInput());
        // Nor is what nobody sees: the break behind a cell of a spreadsheet, an accent on its own, a mark for breaks.
        linea->clear();
        linea->SetLetras({8, [](QChar c) { return c.unicode() < 256 && c != '~'; }, nullptr, iguala});
        // Eleven characters come in, more than the 8 allowed. Joined accent, dropped mark and
        // dropped line end leave 7, with the break in the middle turned into a space.
        QApplication::clipboard()->setText(QStringLiteral("e\u0301\u200b\nL'Eau\r\n"));
        Pulsa(Qt::Key_V, Qt::ControlModifier);
        QCOMPARE(linea->text(), QStringLiteral("\u00e9 L'Eau"));
        // The text has become shorter than what was pasted; the cursor must still stand behind it.
        QCOMPARE(linea->cursorPosition(), linea->text().size());
        linea->setText("L'Eau -");
        // The 7 letters and a forbidden one make 8; with larga they are 12. One breaks the rule
        // for letters and the other the length, and both stay written, with a reason.
        for (const QString& demas : {QStringLiteral("~"), QStringLiteral("larga")}) {
            Teclea(demas);
            QCOMPARE(linea->text(), "L'Eau -" + demas);
            QVERIFY(!linea->hasAcceptableInput() && !linea->GetMotivo().isEmpty());
            linea->setText("L'Eau -");
        }
    }

    /// Wherever somebody clicks behind what is written, he means to go on there.
    void conMascaraNadaDeLoTecleadoSePierde_data()
    {
        // What the field holds before the click, what is typed after it, and what must be there at
        // the end.
        QTest::addColumn<QString>("mascara");
        QTest::addColumn<QString>("escrito");
        QTest::addColumn<QString>("resto");
        QTest::addColumn<QString>("queda");
        QTest::newRow("empty") << "999 999 999"
                               << ""
                               << "666123456"
                               << "666 123 456";
        // The blank places show an underscore, and the written part ends just before a separator
        // of the mask, which typing has to step over.
        QTest::newRow("at a separator") << "999-999-999;_"
                                        << "666"
                                        << "123456"
                                        << "666-123-456";
        // The > in the mask turns what follows into capitals, so the small l at the end comes out
        // as L.
        QTest::newRow("other letters") << "(99) 99999999>A"
                                       << ""
                                       << "3416721732l"
                                       << "(34) 16721732L";
        QTest::newRow("no mask") << ""
                                 << "666 "
                                 << "123456"
                                 << "666 123456";
    }
    void conMascaraNadaDeLoTecleadoSePierde()
    {
        QFETCH(QString, mascara);
        QFETCH(QString, escrito);
        QFETCH(QString, resto);
        auto* linea = new ZLineEdit;
        auto* otra = new ZLineEdit;
        Formulario formulario({otra, linea});
        QVERIFY(formulario.m_listo);
        linea->setInputMask(mascara);
        const QFontMetrics letras = linea->fontMetrics();
        // Tries places from beyond the end of the mask back to just behind the written text, every
        // 7 dots. In each of them the cursor must go to the first free place and not to the blank
        // that was clicked.
        for (int x = letras.horizontalAdvance(mascara + "99"); x > letras.horizontalAdvance(escrito + "9"); x -= 7)
            for (bool alFinal : {false, true}) {
                // Focus goes elsewhere first, so each round begins with a click that also brings
                // the focus.
                otra->setFocus();
                linea->setText(escrito);
                QTest::mouseClick(linea, Qt::LeftButton, {}, {x, linea->height() / 2});
                if (alFinal)
                    Pulsa(Qt::Key_End);
                Teclea(resto);
                QTEST(linea->text(), "queda");
            }
        // In what is written, the cursor is where the click was.
        QTest::mouseClick(linea, Qt::LeftButton, {}, {1, linea->height() / 2});
        QCOMPARE(linea->cursorPosition(), 0);
    }

    void tambienLasCajasDeQtGuardanLoQueMuestran()
    {
        // Qt's own box would not let these texts be typed, so seeing them in the field is due to
        // the wrapper.
        auto* numero = new TodasLasTeclas<QSpinBox>;
        numero->setRange(0, 255);
        Formulario formulario({numero, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        for (const char* escrito : {"2,5", "2.5", "300", "-"}) {
            numero->setValue(17);
            // Going out and back in by Tab marks the number, so the next text replaces it whole.
            formulario.findChild<ZLineEdit*>()->setFocus();
            numero->setFocus(Qt::TabFocusReason);
            Teclea(escrito);
            QCOMPARE(numero->text(), QString(escrito));
            Pulsa(Qt::Key_Tab);
            // Here the wrong text is given up on leaving, and the last settled value counts.
            QCOMPARE(numero->value(), 17);
        }
        numero->setFocus(Qt::TabFocusReason);
        Teclea("250");
        Pulsa(Qt::Key_Tab);
        QCOMPARE(numero->value(), 250);
        // A wrong one takes back itself, and nothing that was settled before.
        numero->setFocus(Qt::TabFocusReason);
        // First 100 is settled, by Return or by Control and Up, which makes 101 of it. The 300
        // after it lies beyond 255, and must lead back to that value and not to the 250 from
        // before.
        for (const auto& [tecla, queda] : {std::pair(Qt::Key_Return, 100), {Qt::Key_Up, 101}}) {
            numero->selectAll();
            Teclea("100");
            Pulsa(tecla, tecla == Qt::Key_Up ? Qt::ControlModifier : Qt::NoModifier);
            numero->selectAll();
            Teclea("300");
            Pulsa(Qt::Key_Return);
            QCOMPARE(numero->value(), queda);
        }
    }

    /// Somebody looks something up in another window, and types on.
    void loQueEstaAMediasSigueTrasOtraVentana()
    {
        auto* numero = new ZNumberSpinBox;
        auto* fecha = new ZDateEdit;
        Formulario formulario({numero, fecha});
        QVERIFY(formulario.m_listo);
        // Opens another window, lets it go and waits until the form is active again, so the field
        // loses the keyboard without being left for another field.
        const auto miraOtraVentana = [&formulario] {
            {
                const Formulario otra({new ZLineEdit});
                QVERIFY(otra.m_listo);
            }
            formulario.activateWindow();
            QVERIFY(QTest::qWaitForWindowActive(&formulario));
        };
        // Were the text put in order when the window changes, 2, would become a finished number,
        // or be marked, and the 5 would no longer make 2,5 of it.
        Teclea("2,");
        miraOtraVentana();
        Teclea("5");
        QCOMPARE(numero->value(), 2.5);
        Pulsa(Qt::Key_Tab);
        // 1/2 can be read as a date of this year already. It must not be settled before /24 has
        // been added.
        Teclea("1/2");
        miraOtraVentana();
        Teclea("/24");
        Pulsa(Qt::Key_Tab);
        QCOMPARE(fecha->date(), QDate(2024, 2, 1));
        // He comes back by a click on another field.
        fecha->setFocus();
        fecha->selectAll();
        Teclea("2/3/24");
        const QSignalSpy dicha(fecha, &ZCEditFechaHora::dateChanged);
        {
            const Formulario otra({new ZLineEdit});
            QVERIFY(otra.m_listo);
            // While the form is inactive this only notes which field will have the focus. The date
            // hears nothing of it at that moment, and so nothing may be told yet.
            numero->setFocus(Qt::MouseFocusReason);
            QCOMPARE(dicha.size(), 0);
        }
        formulario.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&formulario));
        QVERIFY(numero->hasFocus());
        // On return the focus goes straight to the number. The date must notice that it was left
        // after all and tell its value once.
        QCOMPARE(dicha.size(), 1);
        // He has accepted a number, and a message leads him to another field.
        numero->setRange(0, 99999);
        numero->selectAll();
        Teclea("31001");
        // Return accepts the number but keeps the cursor in it. It is then left behind the message
        // window, and must still appear with its thousands and decimals.
        Pulsa(Qt::Key_Return);
        {
            const Formulario mensaje({new ZLineEdit});
            QVERIFY(mensaje.m_listo);
            fecha->setFocus();
        }
        formulario.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&formulario));
        QVERIFY(fecha->hasFocus());
        QCOMPARE(numero->text(), QString("31.001,00"));
    }

    /// One that is cut looks like another one.
    void unNumeroSeVeEntero()
    {
        auto* total = new ZNumberSpinBox;
        total->setRange(0, 9999999);
        total->setReadOnly(true);
        total->setButtonSymbols(QAbstractSpinBox::NoButtons);
        total->setFixedWidth(110);
        Formulario formulario({new ZLineEdit, total});
        QVERIFY(formulario.m_listo);
        const auto* linea = total->findChild<QLineEdit*>();
        // The height wanted with the original font, kept for the comparison at the end.
        const int alto = total->sizeHint().height();
        for (const int puntos : {9, 16}) {
            QFont letra = total->font();
            letra.setPointSize(puntos);
            letra.setBold(true);
            total->setFont(letra);
            // The short value comes between two long ones, so the letters have to grow back after
            // they were made smaller.
            for (const double valor : {912345.67, 12.5, 9123456.78}) {
                total->setValue(valor);
                // Whatever the font, the whole text has to fit into the line.
                QVERIFY(linea->fontMetrics().horizontalAdvance(linea->text()) < linea->width());
                // The chosen font is left alone where the number fits: always at 9 points, and at
                // 16 only for 12.5. The other two are shown in another font there.
                QCOMPARE(linea->font() == letra, valor == 12.5 || puntos == 9);
            }
        }
        // The wanted size follows the font that was set, not the smaller one used for the last
        // long number.
        QVERIFY(total->sizeHint().height() > alto);
    }

    void ningunDigitoSePierde()
    {
        auto* numero = new ZNumberSpinBox;
        // A double cannot hold this: above 2^53 = 9007199254740992 odd whole numbers are lost, and
        // so would be the decimals. It passes only if the value is kept as text or in an exact
        // type.
        const QString textoLargo = QStringLiteral("9007199254740993.12345678901234567");
        numero->setRangeText(QStringLiteral("-1") + QString(33, '0'), QStringLiteral("1") + QString(33, '0'));
        numero->setValueText(textoLargo);
        Formulario formulario({numero, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        Pulsa(Qt::Key_Tab);
        // Looked at, not touched: also the decimals that it does not show are still there.
        QCOMPARE(numero->valueText(), textoLargo);
        numero->setFocus();
        // One step adds 1 to the whole part and must leave the decimals that are not shown
        // untouched.
        Pulsa(Qt::Key_Up, Qt::ControlModifier);
        QCOMPARE(numero->valueText(), QStringLiteral("9007199254740994.12345678901234567"));
        numero->selectAll();
        Teclea(QStringLiteral("9007199254740993,12"));
        QCOMPARE(numero->valueText(), QStringLiteral("9007199254740993.12"));
        // What was there before a limit came is shown, but not taken from who types it.
        numero->setRange(0, 100);
        numero->setValueText(QStringLiteral("130"));
        QCOMPARE(numero->valueText(), QStringLiteral("130"));
        QCOMPARE(numero->GetMotivo(), QString());
        numero->selectAll();
        Teclea(QStringLiteral("140"));
        QVERIFY(!numero->GetMotivo().isEmpty());
        numero->setRange(-9999, 9999);
        // As decimals tell themselves; what people type stays a plain number.
        for (const auto& [escrito, valor] : {std::make_pair("-1.5E-7", "-0.00000015"), std::make_pair("0E-8", "0"),
                                             std::make_pair("1.2E+3", "1200")}) {
            numero->setValueText(QLatin1String(escrito));
            QCOMPARE(numero->valueText(), QLatin1String(valor));
        }
    }

    void unNumeroPuedeQuedarVacio()
    {
        auto* numero = new ZNumberSpinBox;
        // The lowest value is 1, so an empty field cannot pass for zero nor be filled up with the
        // minimum.
        numero->setRange(1, 50);
        numero->setValue(20);
        Formulario formulario({numero, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        QSignalSpy espia(numero, &ZNumberSpinBox::valueChanged);
        // The focus has marked the 20, so one Delete empties the field.
        Pulsa(Qt::Key_Delete);
        Pulsa(Qt::Key_Tab);
        QVERIFY(numero->isEmpty());
        QCOMPARE(numero->text(), QString());
        QCOMPARE(espia.count(), 1);
        numero->setFocus();
        // Passing through the empty field once more changes nothing and must not be told again.
        Pulsa(Qt::Key_Tab);
        QVERIFY(numero->isEmpty());
        QCOMPARE(espia.count(), 1);
    }

    void laRuedaDelRatonNoCambiaNada()
    {
        auto* linea = new ZLineEdit;
        auto* numero = new ZNumberSpinBox;
        auto* deQt = new TodasLasTeclas<QSpinBox>;
        Formulario formulario({linea, numero, deQt});
        QVERIFY(formulario.m_listo);
        // A turn of the wheel above a field without focus must not move the focus there either.
        GiraRueda(numero, 1);
        QVERIFY(linea->hasFocus());
        // Even with the focus the wheel does nothing, so scrolling through a form cannot change a
        // number by accident.
        for (QAbstractSpinBox* campo : QList<QAbstractSpinBox*>{numero, deQt}) {
            campo->setFocus();
            GiraRueda(campo, 1);
            QCOMPARE(QLocale().toDouble(campo->text()), 0.0);
        }
    }

    void fechaTecleada_data()
    {
        QTest::addColumn<QString>("formato");
        QTest::addColumn<QString>("teclas");
        QTest::addColumn<QDateTime>("valor");
        const int ano = QDate::currentDate().year();
        // The moment that the field holds before typing. fechaTecleada() sets the same one, and
        // the rows for texts that are refused expect it back.
        const QDateTime anterior(QDate(2020, 1, 2), QTime(3, 4));
        // What is not written stays: the hour of a moment, and its day.
        const auto fecha = [](int ano, int mes, int dia, int horas = 3, int minuto = 4) {
            return QDateTime(QDate(ano, mes, dia), QTime(horas, minuto));
        };
        QTest::newRow("whole") << "dd/MM/yyyy"
                               << "15/03/2024" << fecha(2024, 3, 15);
        // Without a year the current one is taken.
        QTest::newRow("in a hurry") << "dd/MM/yyyy"
                                    << "5-3" << fecha(ano, 3, 5);
        // Six digits without separators are two each for day, month and year; the next row has
        // eight, with the year in full.
        QTest::newRow("without separators") << "dd/MM/yyyy"
                                            << "150324" << fecha(2024, 3, 15);
        QTest::newRow("without separators, with the century") << "dd/MM/yyyy"
                                                              << "15031998" << fecha(1998, 3, 15);
        // 87 is taken for 1987, not for 2087.
        QTest::newRow("an old year of two digits") << "dd/MM/yyyy"
                                                   << "1/2/87" << fecha(1987, 2, 1);
        QTest::newRow("a name") << "d MMMM yyyy"
                                << "15 mar 2024" << fecha(2024, 3, 15);
        // The order of the format also holds for a part of it: with the year first, 3-15 is month
        // and day.
        QTest::newRow("year first, day and month only") << "yyyy-MM-dd"
                                                        << "3-15" << fecha(ano, 3, 15);
        QTest::newRow("with time") << "dd/MM/yyyy HH:mm"
                                   << "15/3/24 9:5" << fecha(2024, 3, 15, 9, 5);
        QTest::newRow("with time, without the year") << "dd/MM/yyyy HH:mm"
                                                     << "15/3 9:05" << fecha(ano, 3, 15, 9, 5);
        // After a date with slashes a number standing apart is the hour, and the minutes become 0
        // instead of staying at 4. In the next row blanks separate all three, so 17 is the year
        // and the old hour stays.
        QTest::newRow("a day and its hour") << "dd/MM/yyyy HH:mm"
                                            << "15/3 17" << fecha(ano, 3, 15, 17, 0);
        QTest::newRow("a date with blanks") << "dd/MM/yyyy HH:mm"
                                            << "15 3 17" << fecha(2017, 3, 15);
        QTest::newRow("day and time") << "dd/MM/yyyy HH:mm"
                                      << "15 mar 9h" << fecha(ano, 3, 15, 9, 0);
        QTest::newRow("without its time") << "dd/MM/yyyy HH:mm"
                                          << "15/3/24" << fecha(2024, 3, 15);
        QTest::newRow("as in a letter") << "dd/MM/yyyy"
                                        << "lunes, 15 de marzo del 2027" << fecha(2027, 3, 15);
        // In Spanish mar is short for both Tuesday and March. The abr behind it settles that it is
        // the weekday.
        QTest::newRow("a day that is a month, too") << "ddd d MMM yyyy"
                                                    << "mar 6 abr 2027" << fecha(2027, 4, 6);
        // With only a time typed, the day of the former moment stays.
        const auto hora = [&anterior](int horas, int minuto) {
            return QDateTime(anterior.date(), QTime(horas, minuto));
        };
        QTest::newRow("in the afternoon") << "h:mm AP"
                                          << "6:30 PM" << hora(18, 30);
        // The twelfth hour of the morning is hour 0, and one letter is enough for the half of the
        // day.
        QTest::newRow("in the morning, in short") << "h:mm AP"
                                                  << "12:05 a" << hora(0, 5);
        QTest::newRow("without its day") << "dd/MM/yyyy HH:mm"
                                         << "9:10" << hora(9, 10);
        QTest::newRow("a time with its letter") << "H:mm"
                                                << "9h30" << hora(9, 30);
        // What is not understood whole is none.
        const char* const ningunas[][2] = {{"H:mm", "6:30 PM"},
                                           {"H:mm", "12:5x"},
                                           {"H:mm", "-1:30"},
                                           {"h:mm AP", "18:30 AM"},
                                           {"dd/MM/yyyy", "5/3/2027 no"},
                                           {"dd/MM/yyyy", "5/3/2027 18:30"},
                                           {"dd/MM/yyyy", "5 ene abr"},
                                           {"dd/MM/yyyy", "marzo 2027"},
                                           {"dd/MM/yyyy HH:mm", "mar 9:30"}};
        for (const auto& una : ningunas)
            QTest::addRow("%s in %s", una[1], una[0]) << una[0] << una[1] << anterior;
        QTest::newRow("no such day") << "dd/MM/yyyy"
                                     << "31/02/2024" << anterior;
        // An emptied field is not a mistake: it gives an invalid moment, while 31 February above
        // leaves the former one.
        QTest::newRow("nothing") << "dd/MM/yyyy"
                                 << "" << QDateTime();
    }

    void fechaTecleada()
    {
        QFETCH(QString, formato);
        QFETCH(QString, teclas);
        auto* editorFecha = new ZDateTimeEdit;
        editorFecha->setDisplayFormat(formato);
        // Must stay equal to anterior in the table, from which parts that are not typed are
        // expected.
        editorFecha->setDateTime(QDateTime(QDate(2020, 1, 2), QTime(3, 4)));
        Formulario formulario({editorFecha, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        // Empties the marked text first, so that the row with no keys really leaves an empty
        // field.
        Pulsa(Qt::Key_Delete);
        Teclea(teclas);
        Pulsa(Qt::Key_Tab);
        QTEST(editorFecha->dateTime(), "valor");
    }

    /// Up to two digits are hours, of more the last two are minutes.
    void lasHorasSeEscribenSinSeparador()
    {
        const QDate hoy(2026, 12, 30);
        for (const char* como : {"HH:mm", "h:mm AP"}) {
            const ZCFormatoFecha formato(como, QLocale());
            for (int cifras = 1; cifras <= 4; ++cifras)
                for (int n = 0; n < std::pow(10, cifras); ++n) {
                    const QString texto = QString::number(n).rightJustified(cifras, '0');
                    // 930 is 9:30, 0005 is 0:05 and 7 is 7:00. For 2460 QTime is invalid, and then
                    // the reading must be invalid, too.
                    const QTime hora = cifras < 3 ? QTime(n, 0) : QTime(n / 100, n % 100);
                    // The text is compared together with the time, so a failure names the digits
                    // that caused it.
                    QCOMPARE(qMakePair(texto, formato.Lee(texto, hoy).time()), qMakePair(texto, hora));
                }
        }
    }

    void seDiceElSigloQueNoSeHaEscrito()
    {
        auto* dia = new ZDateEdit;
        dia->setDisplayFormat(QStringLiteral("dd/MM/yyyy"));
        Formulario formulario({dia, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        // Types 12 May of the given year with its last digits, leaves the field and returns the
        // notice it then has.
        const auto aviso = [dia](int ano, int cifras) {
            dia->setFocus();
            Pulsa(Qt::Key_A, Qt::ControlModifier);
            Teclea("12/05/" + QString::number(ano).right(cifras));
            Pulsa(Qt::Key_Tab);
            return dia->GetAviso();
        };
        // A year a little ahead of today. If this is 2026, 30 is read as 2030, but somebody's
        // birthday could have been meant, in 1930.
        const int hoy = QDate::currentDate().year(), lejos = hoy + 4;
        const QString siglo =
            QString("Es el año %1. Si es %2, escríbalo con cuatro cifras.").arg(lejos).arg(lejos - 100);
        QCOMPARE(aviso(lejos, 2), siglo);
        QCOMPARE(dia->date(), QDate(lejos, 5, 12));
        dia->setDate(dia->date()); // a form shows what it has stored
        QCOMPARE(dia->GetAviso(), siglo);
        // No notice for the current year, for one in the past, or where four digits leave no
        // doubt.
        for (const auto& [ano, cifras] : {std::pair(hoy, 2), {hoy - 30, 2}, {lejos, 4}, {lejos - 100, 4}})
            QCOMPARE(aviso(ano, cifras), QString());
        // A year a hundred before lies below this limit, so the short form has only one meaning
        // left and needs no notice.
        dia->setMinimumDate(QDate(1970, 1, 1));
        QCOMPARE(aviso(lejos, 2), QString());
    }

    /// In every language: whoever changes a part of what is there gives the rest back.
    void loQueSeEscribeSeLee()
    {
        // With day 6 and month 4 an exchange of the two would still be a date, but another one;
        // with 18:30 a lost half of the day shows as well.
        const QDateTime valor = ZCFormatoFecha::Valor(QDate(2027, 4, 6), QTime(18, 30));
        for (const char* idioma : {"es_ES", "ca_ES", "en_US", "de_DE", "fr_CA", "el_GR", "ru_RU", "ko_KR"}) {
            const QLocale local(idioma);
            for (const QString& formato : {ZCFormatoFecha::DeLocale(true, true, local), local.dateFormat() + " h:mm AP",
                                           QStringLiteral("ddd d MMM yyyy H:mm")}) {
                const QString escrito = ZCFormatoFecha(formato, local).Escribe(valor);
                // The day handed in differs in year, month and day from the value, so a part that
                // was not read would be filled in wrongly and noticed.
                const QDateTime leido = ZCFormatoFecha(formato, local).Lee(escrito, QDate(2026, 1, 1));
                QVERIFY2(leido == valor, qPrintable(QString("%1: %2").arg(idioma, escrito)));
            }
        }
    }

    void laListaBuscaPorLoQueSeEscribe()
    {
        auto* lista = new ZCComboLista;
        lista->addItems({"Bar", "Hotel", "Tienda"});
        Formulario formulario({lista});
        QVERIFY(formulario.m_listo);
        // Marking everything must not end up as a letter of the search. The search itself takes ho
        // for Hotel, small or capital.
        Pulsa(Qt::Key_A, Qt::ControlModifier);
        Teclea("ho");
        QCOMPARE(lista->currentText(), QString("Hotel"));
        lista->setCurrentIndex(0);
        QTest::qWait(QApplication::keyboardInputInterval() + 50); // or it belongs to what was typed before
        lista->showPopup();
        // The same with the list open, where the keys go to the list instead of the field.
        Pulsa(Qt::Key_A, Qt::ControlModifier);
        for (const Qt::Key tecla : {Qt::Key_T, Qt::Key_I, Qt::Key_Return})
            Pulsa(tecla);
        QCOMPARE(lista->currentText(), QString("Tienda"));
    }

    /// He opens the list, goes to a row or only looks, and goes on without Return.
    void quienSigueTomaLaFilaDeLaLista()
    {
        auto* lista = new ZCComboLista;
        auto* campo = new ZLineEdit;
        auto* boton = new QPushButton("&Aceptar");
        Formulario formulario({lista, campo, boton});
        QVERIFY(formulario.m_listo);
        QStringList aceptado;
        connect(boton, &QPushButton::clicked, [&] { aceptado << lista->currentText(); });
        lista->addItems({"Bar", "Hotel", "Tienda"});
        // Keys go to the list as long as it is open, and to the field otherwise, as the window
        // system would deliver them.
        const auto pulsa = [lista](Qt::Key tecla, Qt::KeyboardModifiers con = {}) {
            QTest::keyClick(lista->view()->isVisible() ? static_cast<QWidget*>(lista->view()) : lista, tecla, con);
        };
        // The first Down opens the list on the current row, so one press gives Bar, two Hotel and
        // three Tienda.
        for (const auto& [abajo, elegida] : {std::pair(1, "Bar"), {2, "Hotel"}, {3, "Tienda"}})
            for (const bool tab : {true, false}) {
                QCoreApplication::processEvents();
                QApplication::setActiveWindow(&formulario); // without a display a list takes that away
                lista->setFocus();
                // Each round begins at Bar again, or the result of the former one would be counted
                // in.
                lista->setCurrentIndex(0);
                for (int i = 0; i < abajo; ++i)
                    pulsa(Qt::Key_Down);
                // Goes on either by Tab or by the letter of the button. In both cases the row that
                // is marked in the open list has to be taken first.
                tab ? pulsa(Qt::Key_Tab) : pulsa(Qt::Key_A, Qt::AltModifier);
                QCOMPARE(lista->currentText(), QString(elegida));
                QCOMPARE(formulario.focusWidget(), tab ? static_cast<QWidget*>(campo) : lista);
                // In each pair of rounds Tab comes first and presses nothing, so there are still
                // abajo - 1 presses; the letter of the button then adds one. Each press has noted
                // the text of the list at that moment.
                QTRY_COMPARE(aceptado.size(), tab ? abajo - 1 : abajo);
            }
        QCOMPARE(aceptado, QStringList({"Bar", "Hotel", "Tienda"}));
        // Must not be taken for a search either, which would lead to Hotel.
        pulsa(Qt::Key_H, Qt::AltModifier); // no button has it
        QCOMPARE(lista->currentText(), QString("Tienda"));
    }

    void deUnMomentoVacioNadaQueda()
    {
        // Without a former moment there is nothing to keep: a time alone gets the day handed in,
        // and a date alone gets midnight.
        const ZCFormatoFecha formato(QStringLiteral("dd/MM/yyyy HH:mm"), QLocale());
        const QDate hoy(2026, 12, 30);
        QCOMPARE(formato.Lee(QStringLiteral("9:10"), hoy), ZCFormatoFecha::Valor(hoy, QTime(9, 10)));
        QCOMPARE(formato.Lee(QStringLiteral("5/3/27"), hoy), ZCFormatoFecha::Valor(QDate(2027, 3, 5), QTime(0, 0)));
    }

    void unaFechaVaciaSigueVacia()
    {
        auto* editorFecha = new ZDateEdit;
        auto* hora = new ZTimeEdit;
        Formulario formulario({editorFecha, hora, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        QSignalSpy espia(editorFecha, &ZDateEdit::dateChanged);
        // New editors hold no date. Neither Return nor passing through may fill in today's or the
        // current hour.
        Pulsa(Qt::Key_Return);
        Pulsa(Qt::Key_Tab);
        Pulsa(Qt::Key_Tab);
        QVERIFY(!editorFecha->date().isValid());
        QVERIFY(!hora->time().isValid());
        QVERIFY(espia.isEmpty());
        editorFecha->setDate(QDate(2024, 2, 29));
        editorFecha->setDate(QDate());
        // Both the date and its removal are told, and the second signal carries an invalid date.
        QCOMPARE(espia.count(), 2);
        QCOMPARE(espia.last().first().toDate(), QDate());
        QCOMPARE(editorFecha->text(), QString());
    }

    void loQueNoEsUnaFechaSigueEscrito()
    {
        auto* editorFecha = new ZDateEdit;
        editorFecha->setDisplayFormat(QStringLiteral("dd/MM/yyyy"));
        editorFecha->setDate(QDate(2026, 2, 1));
        Formulario formulario({editorFecha, new ZLineEdit});
        QVERIFY(formulario.m_listo);
        Pulsa(Qt::Key_Delete);
        Teclea(QStringLiteral("31/02/2026"));
        // Neither Return nor leaving replaces the wrong text, and the value stays at the date from
        // before.
        Pulsa(Qt::Key_Return);
        Pulsa(Qt::Key_Tab);
        QCOMPARE(editorFecha->text(), QStringLiteral("31/02/2026"));
        QVERIFY(!editorFecha->hasAcceptableInput());
        QCOMPARE(editorFecha->date(), QDate(2026, 2, 1));
        // Clearing takes the wrong text away, and an empty field is acceptable again.
        editorFecha->clear();
        QVERIFY(editorFecha->hasAcceptableInput());
    }

    void losMotivosNoSeTapan()
    {
        QList<QWidget*> editores;
        for (int i = 0; i < 4; ++i)
            editores << new ZDateEdit;
        // The plain line at the end gives the last date a field to go on to with Tab.
        Formulario formulario(editores + QList<QWidget*>{new ZLineEdit});
        QVERIFY(formulario.m_listo);
        formulario.resize(420, 300);
        for (QWidget* editor : qAsConst(editores)) {
            // Typed into whatever has the focus. Tab leads to the next editor, so the focus keeps
            // pace with the loop.
            Teclea("31/02/2026");
            Pulsa(Qt::Key_Tab);
            ZCTecleado::MuestraMotivo(editor);
        }
        // Going back to one of the fields may move the messages around, so they are compared after
        // a short wait.
        editores.at(1)->setFocus();
        QTest::qWait(50);
        QList<QRect> motivos;
        // The editors bring no other labels here, so each label found is a message. It must not
        // cover one seen before, and their number must equal that of the wrong fields.
        for (const QLabel* motivo : formulario.findChildren<QLabel*>()) {
            QVERIFY(motivo->isVisible());
            for (const QRect& otro : qAsConst(motivos))
                QVERIFY(!otro.intersects(motivo->geometry()));
            motivos << motivo->geometry();
        }
        QCOMPARE(motivos.size(), editores.size());
    }

    /// Also where there is no room above the field nor beside it, and people go on in the next one.
    void elMotivoQuedaCerca()
    {
        auto* dia = new ZDateEdit;
        auto* otro = new ZLineEdit;
        Formulario formulario({dia, otro});
        QVERIFY(formulario.m_listo);
        // Without its layout the form leaves the fields where they are put next; the fields
        // themselves stay.
        delete formulario.layout();
        formulario.resize(300, 600);
        // The field fills the width and begins 5 from the top, so there is no room above or beside
        // it. The next field begins just below, at 35, and must stay free as well.
        dia->setGeometry(5, 5, 290, 24);
        otro->setGeometry(5, 35, 290, 24);
        Teclea("31/02/2026");
        Pulsa(Qt::Key_Tab);
        ZCTecleado::MuestraMotivo(dia);
        const auto* motivo = formulario.findChild<QLabel*>();
        QVERIFY(motivo && motivo->isVisible());
        QVERIFY(!motivo->geometry().intersects(otro->geometry()));
        // Close enough to be seen as belonging to the field, though the form is 600 high.
        QVERIFY(motivo->y() < 100);
    }

    void unDiaQueEmpiezaALaUnaTambienEsUnDia()
    {
        // The zone is put back before the comparison, because a failing QCOMPARE leaves the
        // function at once and later tests would run in the wrong zone.
        const QByteArray zona = qgetenv("TZ");
        qputenv("TZ", "America/Havana");
        tzset();
        ZDateEdit fecha;
        // In Havana the clocks go from 0:00 to 1:00 on 10 March 2024. A step that relied on
        // midnight would find no such moment on that day.
        fecha.setDate(QDate(2024, 3, 9));
        fecha.stepBy(1);
        const QDate leida = fecha.date();
        qputenv("TZ", zona);
        tzset();
        QCOMPARE(leida, QDate(2024, 3, 10));
    }

    void unaHoraQueElRelojSeSaltaEsLaSiguiente()
    {
        const QByteArray zona = qgetenv("TZ");
        qputenv("TZ", "Europe/Madrid");
        tzset();
        ZDateTimeEdit editor;
        editor.setDateTime(QDateTime(QDate(2027, 3, 1), QTime(9, 0)));
        editor.selectAll();
        // On that night the clocks in Madrid go from 2:00 to 3:00, so 2:30 does not exist, and the
        // moment an hour later on the clock is taken.
        QTest::keyClicks(&editor, "28/03/2027 2:30");
        const QTime leida = editor.dateTime().time();
        qputenv("TZ", zona);
        tzset();
        QCOMPARE(leida, QTime(3, 30));
    }

    void lasFlechasCambianLaParteDelCursor()
    {
        auto* editorFecha = new ZDateEdit;
        editorFecha->setDate(QDate(2024, 1, 31));
        Formulario formulario({editorFecha});
        QVERIFY(formulario.m_listo);
        Pulsa(Qt::Key_Up); // on the way through
        QCOMPARE(editorFecha->date(), QDate(2024, 1, 31));
        // With Control the step works although the whole text is marked, and it changes the day:
        // 31 January goes over into February.
        Pulsa(Qt::Key_Up, Qt::ControlModifier);
        QCOMPARE(editorFecha->date(), QDate(2024, 2, 1));
        Pulsa(Qt::Key_Home);
        // Four places from the start lie in the month, so Down leads from February to January;
        // behind the end it is the year that changes.
        for (int i = 0; i < 4; ++i)
            Pulsa(Qt::Key_Right);
        Pulsa(Qt::Key_Down);
        QCOMPARE(editorFecha->date(), QDate(2024, 1, 1));
        Pulsa(Qt::Key_End);
        Pulsa(Qt::Key_Up);
        QCOMPARE(editorFecha->date(), QDate(2025, 1, 1));
        // What is typed is no part yet, nor when it has been read.
        editorFecha->selectAll();
        // Typed text has no part under the cursor to change. The arrows do nothing before Return,
        // nor directly after it, so nobody alters a date he has just written.
        Teclea("05/03/2026");
        Pulsa(Qt::Key_Down);
        Pulsa(Qt::Key_Return);
        Pulsa(Qt::Key_Down);
        QCOMPARE(editorFecha->date(), QDate(2026, 3, 5));
    }

    void elCalendarioSeUsaConElTeclado()
    {
        auto* editorFecha = new ZDateEdit;
        editorFecha->setCalendarPopup(true);
        editorFecha->setDate(QDate(2024, 3, 15));
        Formulario formulario({editorFecha});
        QVERIFY(formulario.m_listo);
        // F4 and, further down, Alt with Down open the same popup, which is a child of the editor.
        Pulsa(Qt::Key_F4);
        auto* popup = editorFecha->findChild<ZCEditorPopup*>();
        QVERIFY(popup && popup->isVisible());
        // From 15 March a page leads to 15 April and Right to the 16th. Only Return carries it to
        // the field.
        Pulsa(Qt::Key_PageDown);
        Pulsa(Qt::Key_Right);
        Pulsa(Qt::Key_Return);
        QVERIFY(!popup->isVisible());
        QCOMPARE(editorFecha->date(), QDate(2024, 4, 16));
        Pulsa(Qt::Key_Down, Qt::AltModifier);
        QVERIFY(popup->isVisible());
        // Moves on to another day, which Escape has to discard.
        Pulsa(Qt::Key_Right);
        Pulsa(Qt::Key_Escape);
        QVERIFY(!popup->isVisible());
        QCOMPARE(editorFecha->date(), QDate(2024, 4, 16));
    }

    void elBotonSePulsaConElTeclado()
    {
        // The two differ in the second argument: in the first one a blank is text, while in the
        // other nothing can be typed and a blank presses the button.
        auto* tecleado = new Elector(nullptr, false);
        auto* elector = new Elector(nullptr, true);
        Formulario formulario({tecleado, elector});
        QVERIFY(formulario.m_listo);
        Teclea(QStringLiteral("a b"));
        QCOMPARE(tecleado->text(), QStringLiteral("a b"));
        QCOMPARE(tecleado->m_veces, 0);
        Pulsa(Qt::Key_F4);
        QCOMPARE(tecleado->m_veces, 1);
        // The new key takes the place of F4: of the two presses that follow only the one with
        // Shift counts.
        tecleado->SetTeclaAceleradora(QKeySequence(QStringLiteral("Shift+F4")));
        Pulsa(Qt::Key_F4);
        Pulsa(Qt::Key_F4, Qt::ShiftModifier);
        QCOMPARE(tecleado->m_veces, 2);
        // A field that is only read does not open its choice, not even by key.
        tecleado->setReadOnly(true);
        Pulsa(Qt::Key_F4, Qt::ShiftModifier);
        QCOMPARE(tecleado->m_veces, 2);

        Pulsa(Qt::Key_Tab);
        Pulsa(Qt::Key_Space);
        // The blank and the double click make one press each, and neither leaves a text.
        QTest::mouseDClick(elector->m_pLineEdit, Qt::LeftButton);
        QCOMPARE(elector->m_veces, 2);
        QCOMPARE(elector->text(), QString());
    }

    void enUnaTablaElTabuladorPasaDeCeldaEnCelda()
    {
        QTableWidget tabla(2, 3);
        Delegado delegado;
        tabla.setItemDelegate(&delegado);
        // The cells get a number and a date as data, not as text, since the base class passes a
        // value on in the type it has.
        tabla.setItem(0, 1, new QTableWidgetItem);
        tabla.item(0, 1)->setData(Qt::EditRole, 1.5);
        tabla.setItem(0, 2, new QTableWidgetItem);
        tabla.item(0, 2)->setData(Qt::EditRole, QDate(2024, 1, 1));
        tabla.show();
        tabla.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&tabla));
        tabla.setCurrentCell(0, 0);
        // editItem() needs an item, so one is created if the cell has none yet.
        tabla.editItem(tabla.item(0, 0) ? tabla.item(0, 0)
                                        : (tabla.setItem(0, 0, new QTableWidgetItem), tabla.item(0, 0)));
        // After each Tab the next cell must already be open for typing, as nothing here opens it.
        Teclea(QStringLiteral("uno"));
        Pulsa(Qt::Key_Tab);
        QCOMPARE(tabla.currentColumn(), 1);
        Teclea(QStringLiteral("27"));
        Pulsa(Qt::Key_Tab);
        QCOMPARE(tabla.currentColumn(), 2);
        Teclea(QStringLiteral("4/5/2024"));
        // Going back has to store the date as well. 4/5/2024 is 4 May in Spanish.
        Pulsa(Qt::Key_Backtab, Qt::ShiftModifier);
        QCOMPARE(tabla.currentColumn(), 1);
        QCOMPARE(tabla.item(0, 0)->text(), QStringLiteral("uno"));
        QCOMPARE(tabla.item(0, 1)->data(Qt::EditRole).toDouble(), 27.0);
        QCOMPARE(tabla.item(0, 2)->data(Qt::EditRole).toDate(), QDate(2024, 5, 4));
    }

    void unPopupSeAceptaOSeCancela()
    {
        QWidget ventana;
        ventana.resize(300, 200);
        ventana.show();
        QVERIFY(QTest::qWaitForWindowExposed(&ventana));
        ZCEditorPopup popup(&ventana);
        auto* campoTexto = new QLineEdit;
        popup.setEditor(campoTexto);
        QSignalSpy aceptado(&popup, &ZCEditorPopup::accepted);
        QSignalSpy cancelado(&popup, &ZCEditorPopup::rejected);
        popup.show();
        // It comes up below the window it belongs to, and so does not cover it.
        QVERIFY(popup.geometry().top() >= ventana.geometry().bottom());
        Pulsa(Qt::Key_Return);
        QVERIFY(!popup.isVisible());
        QCOMPARE(aceptado.count(), 1);
        popup.show();
        Pulsa(Qt::Key_Escape);
        QCOMPARE(cancelado.count(), 1);
        // A click beside it leaves it as any field; one without buttons holds nothing to be accepted.
        for (const bool botones : {true, false}) {
            // With buttons a click outside accepts, which brings the second acceptance. Without
            // them it cancels, so acceptances stay at 2 and cancellations go up to 2.
            popup.SetVerBotones(botones);
            popup.show();
            // The place is outside the popup, which hears of the click because it holds the mouse.
            QTest::mouseClick(&popup, Qt::LeftButton, Qt::NoModifier, QPoint(-20, -20));
            QVERIFY(!popup.isVisible());
            QCOMPARE(aceptado.count(), 2);
            QCOMPARE(cancelado.count(), botones ? 1 : 2);
        }
        // It does not come up over a question that was quicker, unless it belongs to it.
        QDialog pregunta(&ventana);
        ZCEditorPopup dentro(&pregunta);
        pregunta.open();
        popup.show();
        QVERIFY(!popup.isVisible());
        dentro.show();
        QVERIFY(dentro.isVisible());
    }

    void elWidgetQueMantieneElFocoRecibeLasTeclas()
    {
        auto* editor = new ZLineEdit;
        auto* otro = new ZLineEdit;
        Formulario formulario({editor, otro});
        QVERIFY(formulario.m_listo);
        QSignalSpy terminado(editor, &QLineEdit::editingFinished);
        ZCEditorPopup popup(editor);
        popup.setEditor(new QListWidget);
        popup.SetVerBotones(false);
        // The popup is open, but keys sent to it are handed to this field, so people write on
        // while they see the list.
        popup.SetWidgetMantenerFoco(editor);
        popup.show();
        QTest::keyClicks(&popup, QStringLiteral("abc"));
        QCOMPARE(editor->text(), QStringLiteral("abc"));
        QVERIFY(popup.isVisible());
        // Opening the popup must not count as leaving the field.
        QVERIFY(terminado.isEmpty());
        // Tab closes the popup and goes on to the next field in one step.
        QTest::keyClick(&popup, Qt::Key_Tab);
        QVERIFY(!popup.isVisible());
        QVERIFY(otro->hasFocus());
    }

    /// The field hands arrows on to its list, and an empty one has no use for them.
    void unaTeclaNoDaVueltas()
    {
        class Campo : public ZLineEdit
        {
        public:
            // Must be set before a key comes in, as each key is handed on to it without a check.
            QWidget* m_lista = nullptr;
            int m_teclas = 0;

        protected:
            void keyPressEvent(QKeyEvent* tecla) override
            {
                // A copy is sent on, so the handling by the list does not touch the event still
                // being delivered to the field.
                QKeyEvent copia(*tecla);
                // The list has no use for the key, so it would go up to the popup and from there
                // to the field again. The limit turns an endless circle into a failed count.
                if (++m_teclas < 100)
                    QCoreApplication::sendEvent(m_lista, &copia);
            }
        };
        auto* campo = new Campo;
        Formulario formulario({campo});
        QVERIFY(formulario.m_listo);
        ZCEditorPopup popup(campo);
        campo->m_lista = new QWidget;
        popup.setEditor(campo->m_lista);
        popup.SetWidgetMantenerFoco(campo);
        popup.show();
        QTest::keyClick(&popup, Qt::Key_Down);
        QCOMPARE(campo->m_teclas, 1);
    }

    /// Whoever types sees what he writes; where there is room again, the list has its height.
    void unaListaNoTapaSuCampo()
    {
        auto* editor = new ZLineEdit;
        Formulario formulario({editor});
        QVERIFY(formulario.m_listo);
        const QRect pantalla = formulario.screen()->availableGeometry();
        // The height comes once from the size set on the popup and once from what its content asks
        // for.
        for (const bool deContenido : {false, true}) {
            auto* dentro = new QWidget;
            ZCEditorPopup popup(editor);
            popup.setEditor(dentro);
            popup.SetVerBotones(false);
            // Three fifths of the screen, 480 of 800 dots for example: too much above or below a
            // field in the middle, but enough room below one at the top.
            const int alto = pantalla.height() * 3 / 5;
            if (deContenido)
                dentro->setLayout(new QVBoxLayout);
            if (deContenido)
                dentro->layout()->addItem(new QSpacerItem(100, alto, QSizePolicy::Ignored, QSizePolicy::Preferred));
            else
                popup.resize(100, alto);
            // Middle, top and middle again, so that being cut in one place does not stay for the
            // next.
            for (const bool enMedio : {true, false, true}) {
                formulario.move(pantalla.left(), enMedio ? pantalla.center().y() : pantalla.top());
                popup.show();
                const QRect campo(editor->mapToGlobal({}), editor->size());
                QVERIFY(pantalla.contains(popup.geometry()));
                constexpr int marco = 2; // which only the platform without a display puts around it
                QVERIFY(!popup.geometry().intersects(campo.adjusted(0, marco, 0, 0)));
                // The height is complete at the top and reduced in the middle. It gives way
                // instead of covering the field.
                QCOMPARE(popup.height() >= alto, !enMedio);
                popup.hide();
            }
        }
    }

    void losEstilosSeMarcanEnSuLista()
    {
        auto* estilos = new ZCEditBrowserEstilos;
        // Each bit stands for one name, the lowest for the first: 0b1001 is Uno and Cuatro.
        estilos->setEstilos(0b1001, {"Uno", "Dos", "Tres", "Cuatro"}, 0b0111);
        Formulario formulario({estilos});
        QVERIFY(formulario.m_listo);
        QCOMPARE(estilos->text(), QStringLiteral("Uno, Cuatro"));
        QSignalSpy espia(estilos, &ZLineEditBrowser::editingFinished);
        // A narrow cell at the edge of the screen: the list stays on it.
        const QRect pantalla = formulario.screen()->availableGeometry();
        formulario.resize(formulario.minimumSizeHint());
        // In the upper right corner, and as narrow as possible, there is no room for the list to
        // the right of the field.
        formulario.move(pantalla.right() - formulario.width(), pantalla.top());
        Pulsa(Qt::Key_F4);
        QVERIFY(pantalla.contains(QApplication::activePopupWidget()->frameGeometry()));
        // Takes the mark off Uno, goes down and sets it on Dos: 0b1001 becomes 0b1010. Cuatro,
        // whose bit is missing in the third argument above, stays as it was.
        Pulsa(Qt::Key_Space);
        Pulsa(Qt::Key_Down);
        Pulsa(Qt::Key_Space);
        Pulsa(Qt::Key_Return);
        QCOMPARE(estilos->getEstilos(), 0b1010u);
        QCOMPARE(estilos->text(), QStringLiteral("Dos, Cuatro"));
        // Opening and closing the list is one single edit, told once.
        QCOMPARE(espia.count(), 1);
    }

    void laListaDeTextosSeEditaPorLineas()
    {
        auto* lista = new ZCEditBrowserStringList;
        lista->setLista({"a", "b"});
        Formulario formulario({lista});
        QVERIFY(formulario.m_listo);
        Pulsa(Qt::Key_F4);
        // Begins a new line here instead of accepting; Tab leads on to the button, which the blank
        // presses.
        Pulsa(Qt::Key_Return);
        Teclea(QStringLiteral("c"));
        Pulsa(Qt::Key_Tab);
        Pulsa(Qt::Key_Space);
        QCOMPARE(lista->m_textosElegidos, (QStringList{"a", "b", "c"}));
    }

    void elArbolSoloDejaElegirSusHojas()
    {
        // Declared before the form, so the model outlives the tree that shows it.
        QStandardItemModel model;
        auto* cliente = new QStandardItem(QStringLiteral("Cliente"));
        cliente->appendRow(new QStandardItem(QStringLiteral("Nombre")));
        model.appendRow(cliente);
        auto* arbol = new ZCComboTree;
        arbol->m_bSoloHojas = true;
        arbol->SetModel(&model);
        // The popup must not take over this width, or the names would be cut; this is checked
        // below.
        arbol->setFixedWidth(40); // as in a cell
        Formulario formulario({arbol});
        QVERIFY(formulario.m_listo);
        QSignalSpy espia(arbol, &ZCComboTree::modelIndexSelected);
        Pulsa(Qt::Key_Down);
        QTRY_VERIFY(arbol->GetTreeView()->isVisible());
        // A single branch is open, with room for what else is unfolded.
        QVERIFY(arbol->GetTreeView()->isExpanded(model.index(0, 0)));
        // Only two rows are there, but the height has to do for ten.
        QVERIFY(arbol->GetTreeView()->viewport()->height() >= 10 * arbol->GetTreeView()->sizeHintForRow(0));
        const QAbstractItemView* lista = arbol->view();
        QTRY_VERIFY(lista->viewport()->width() >= lista->sizeHintForColumn(0));
        for (const bool abierta : {false, true}) {
            // Return on a branch folds it and then unfolds it again. Nothing is chosen, and the
            // list stays open.
            QTest::keyClick(arbol->GetTreeView(), Qt::Key_Return);
            QVERIFY(espia.isEmpty());
            QVERIFY(arbol->GetTreeView()->isVisible());
            QCOMPARE(arbol->GetTreeView()->isExpanded(model.index(0, 0)), abierta);
        }
        // The list widens when a branch opens, and near the edge of the screen moves its names under a pressed button.
        const QRect nombre = lista->visualRect(model.index(0, 0));
        for (const bool abierta : {false, true}) {
            // Pressed left of the name, where a branch is folded, and released on the name, as if
            // the list had moved in between. That must count once and not twice.
            QTest::mousePress(lista->viewport(), Qt::LeftButton, {}, {nombre.left() / 2, nombre.center().y()});
            QTest::mouseRelease(lista->viewport(), Qt::LeftButton, {}, nombre.center());
            QCOMPARE(arbol->GetTreeView()->isExpanded(model.index(0, 0)), abierta);
            QTest::mouseDClick(lista->viewport(), Qt::LeftButton, {}, nombre.center()); // its second half
            QTest::mouseRelease(lista->viewport(), Qt::LeftButton, {}, nombre.center());
            QCOMPARE(arbol->GetTreeView()->isExpanded(model.index(0, 0)), abierta);
        }
        // Down leads to the only leaf, which can be chosen; that closes the list.
        QTest::keyClick(arbol->GetTreeView(), Qt::Key_Down);
        QTest::keyClick(arbol->GetTreeView(), Qt::Key_Return);
        QCOMPARE(espia.count(), 1);
        QCOMPARE(arbol->GetCurrentModelIndex().data().toString(), QStringLiteral("Nombre"));
        QVERIFY(!arbol->GetTreeView()->isVisible());
    }

    /// People write fields as formulas do.
    void elArbolEntiendeUnCampoComoEnLasFormulas()
    {
        QStandardItemModel model;
        auto* facturas = new QStandardItem(QStringLiteral("FACTURAS"));
        for (const char* campo : {"CLIENTE", "FECHA"})
            facturas->appendRow(new QStandardItem(QLatin1String(campo)));
        model.appendRow(facturas);
        auto* arbol = new ZCComboTree;
        // With this set, Return on a root chooses nothing, which the invalid index below shows.
        arbol->m_bRaicesTitulos = true;
        arbol->SetModel(&model);
        Formulario formulario({arbol});
        QVERIFY(formulario.m_listo);
        Pulsa(Qt::Key_Down);
        QTRY_VERIFY(arbol->GetTreeView()->isVisible());
        QTest::keyClick(arbol->GetTreeView(), Qt::Key_Return);
        QVERIFY(!arbol->GetCurrentModelIndex().isValid());
        QTest::keyClick(arbol->GetTreeView(), Qt::Key_Return); // opens it again
        arbol->hidePopup();
        // The sign typed into the closed field opens the list, though no name begins with it.
        Teclea(QStringLiteral("#"));
        QTRY_VERIFY(arbol->GetTreeView()->isVisible());
        // The sign is passed over in the search, and FECHA is found without the name of its
        // branch.
        QTest::keyClicks(arbol->GetTreeView(), QStringLiteral("#FECHA"));
        QTest::keyClick(arbol->GetTreeView(), Qt::Key_Return);
        QCOMPARE(arbol->GetCurrentModelIndex().data().toString(), QStringLiteral("FECHA"));
    }

    void elTextoEnriquecidoTomaFormato()
    {
        auto* campoTexto = new ZTextEdit;
        auto* siguiente = new QLineEdit;
        Formulario formulario({campoTexto, siguiente});
        QVERIFY(formulario.m_listo);
        // An empty text is an empty string, not the frame of an HTML document.
        QCOMPARE(campoTexto->GetText(), QString());
        // charFormat() tells about the letter before the cursor, so the cursor is set one place
        // behind the one asked for. In "uno y" the letters 0 to 2 are the first word and 4 is the
        // y.
        const auto gruesa = [campoTexto](int letra) {
            QTextCursor cursor(campoTexto->document());
            cursor.setPosition(letra + 1);
            return cursor.charFormat().fontWeight() >= QFont::Bold;
        };
        // A word is written in bold between two of these, and one that is there gets it from within or behind it.
        Pulsa(Qt::Key_B, Qt::ControlModifier);
        Teclea(QStringLiteral("uno"));
        Pulsa(Qt::Key_B, Qt::ControlModifier);
        Teclea(QStringLiteral(" y"));
        QVERIFY(gruesa(0) && gruesa(2) && !gruesa(4));
        // Nothing is marked: with the cursor within uno, the command applies to the whole word and
        // not only to what is typed next.
        Pulsa(Qt::Key_Home);
        Pulsa(Qt::Key_Right);
        Pulsa(Qt::Key_B, Qt::ControlModifier);
        QVERIFY(!gruesa(0) && !gruesa(2));
        Pulsa(Qt::Key_B, Qt::ControlModifier);
        QVERIFY(gruesa(0) && gruesa(2) && !gruesa(4));
        // Behind the y the command applies to that word and leaves uno as it is.
        Pulsa(Qt::Key_End);
        Pulsa(Qt::Key_B, Qt::ControlModifier);
        QVERIFY(gruesa(2) && gruesa(4));
        Pulsa(Qt::Key_B, Qt::ControlModifier);
        QVERIFY(gruesa(2) && !gruesa(4));
        QVERIFY(campoTexto->document()->isModified());
        // Otherwise Tab would be written into the text.
        campoTexto->GetTextEdit()->setTabChangesFocus(true);
        Pulsa(Qt::Key_Tab);
        QVERIFY(siguiente->hasFocus());
        const QString html = campoTexto->GetText();
        // Setting what was just read must give the same again and count as unchanged, so a form
        // that only shows a text does not ask to save it.
        campoTexto->SetText(html);
        QCOMPARE(campoTexto->GetText(), html);
        QVERIFY(!campoTexto->document()->isModified());
        // One that was there before loses it from behind, too.
        campoTexto->setFocus();
        Pulsa(Qt::Key_Home);
        for (int i = 0; i < 3; ++i)
            Pulsa(Qt::Key_Right);
        Pulsa(Qt::Key_B, Qt::ControlModifier);
        QVERIFY(!gruesa(0) && !gruesa(2));
        // Without rich text the same content comes back plain, and the bar with the styles is of
        // no use and disappears.
        campoTexto->SetAceptaTextoEnriquecido(false);
        QCOMPARE(campoTexto->GetText(), QStringLiteral("uno y"));
        QVERIFY(!campoTexto->GetToolBar(ZTextEdit::Estilos)->isVisible());
    }

    void quienEscribeUnTamanoSigueEnElTexto()
    {
        QDialog dialogo;
        auto* campoTexto = new ZTextEdit(&dialogo);
        auto* aceptar = new QPushButton(&dialogo);
        // Return anywhere in the dialog would press this button if the field for the size let the
        // key pass.
        aceptar->setDefault(true);
        dialogo.show();
        QVERIFY(QTest::qWaitForWindowActive(&dialogo));
        const QSignalSpy aceptado(aceptar, &QPushButton::clicked);
        // The size is the last of the combo boxes in the editor, so one added behind it would
        // break this line.
        auto* size = campoTexto->findChildren<QComboBox*>().last();
        size->setFocus();
        size->lineEdit()->selectAll();
        Teclea(QStringLiteral("20"));
        Pulsa(Qt::Key_Return);
        QVERIFY(aceptado.isEmpty() && campoTexto->GetTextEdit()->hasFocus());
        QCOMPARE(campoTexto->GetTextEdit()->fontPointSize(), 20.);
    }

    /// Nor can its note be taken for the text, and changed.
    void unTextoQueLlenariaLaMemoriaNoSeMuestra()
    {
        ZTextEdit caja;
        // Too many lines, too many letters and too many paragraphs. Instead of each a short note
        // is shown, and the field is locked so that the note cannot be stored in place of the
        // text.
        for (const QString& enorme :
             {QString(1500000, '\n'), QString(9000000, 'x'), QStringLiteral("<p>a").repeated(1500000)}) {
            caja.SetText(enorme);
            QVERIFY(caja.isReadOnly() && caja.document()->characterCount() < 100);
            // Just as long, but most of it lies inside an address, so length alone must not
            // decide. This also shows that the lock is taken off again with the next text.
            caja.SetText("<p>una <img src='data:" + QString(9000000, 'x') + "'></p>");
            QVERIFY(!caja.isReadOnly() && caja.document()->toPlainText().startsWith("una"));
        }
    }

    void enUnaCeldaDeTextoEnterEsDeLaCelda()
    {
        auto* campoTexto = new ZCEditBrowserTexto(nullptr, false, Qt::AlignRight);
        campoTexto->m_bEnterAcepta = true;
        Formulario formulario({campoTexto});
        QVERIFY(formulario.m_listo);
        Teclea(QStringLiteral("a"));
        // Return leaves no break in the text, as it belongs to the cell; Control with Return
        // writes one. So a and b end up on two lines.
        Pulsa(Qt::Key_Return);
        Pulsa(Qt::Key_Return, Qt::ControlModifier);
        Teclea(QStringLiteral("b"));
        QCOMPARE(campoTexto->GetTexto(), QStringLiteral("a\nb"));
        // In the larger editor typing goes on behind the b. Tab and the blank then press its
        // button, which brings the text back to the cell.
        Pulsa(Qt::Key_F4);
        Teclea(QStringLiteral("c"));
        Pulsa(Qt::Key_Tab);
        Pulsa(Qt::Key_Space);
        QCOMPARE(campoTexto->GetTexto(), QStringLiteral("a\nbc"));
        QVERIFY(campoTexto->document()->isModified());
    }

    /// This computer lacks it, and Qt's dialog knows no half points.
    void deUnaFuenteCambiaLoElegido()
    {
        QFont fuente(QStringLiteral("Letra de otro ordenador"));
        fuente.setPointSizeF(10.5);
        QFont esperada = fuente;
        // The dialog blocks until it is closed. The timer is therefore started first, and makes
        // the choice from inside the dialog's own event loop.
        const auto pide = [&fuente](const std::function<void(QFontDialog*)>& elige) {
            QTimer::singleShot(0, [&] {
                auto* dialogo = qobject_cast<QFontDialog*>(QApplication::activeModalWidget());
                QVERIFY(dialogo);
                elige(dialogo);
                static_cast<QDialog*>(dialogo)->accept();
            });
            return PideFuente(fuente, nullptr);
        };
        // Accepted without touching anything: the missing family and the half point must both
        // survive, although the dialog itself can show neither.
        QVERIFY(pide([](QFontDialog*) {}));
        QCOMPARE(fuente, esperada);
        // The last check box is the one for underlining. That alone may change in the font.
        QVERIFY(pide([](QFontDialog* dialogo) { dialogo->findChildren<QCheckBox*>().last()->click(); }));
        esperada.setUnderline(true);
        QCOMPARE(fuente, esperada);
        // Another one and back: it is chosen now.
        QString mostrada;
        QVERIFY(pide([&](QFontDialog* dialogo) {
            mostrada = dialogo->currentFont().family();
            auto* familias = dialogo->findChild<QListView*>();
            const QModelIndex suya = familias->currentIndex();
            // Row 0, or row 1 if the family already stands in row 0, so that the choice really
            // changes before it goes back.
            familias->setCurrentIndex(suya.siblingAtRow(suya.row() ? 0 : 1));
            familias->setCurrentIndex(suya);
        }));
        // The family shown by the dialog has now been chosen on purpose and replaces the missing
        // one. The size was not touched and keeps its half point.
        QCOMPARE(fuente.family(), mostrada);
        QCOMPARE(fuente.pointSizeF(), 10.5);
    }

    void losColoresSeEligenConLasFlechas()
    {
        // The palette gets a pointer and changes this very list, so the test can read the result
        // from it. The list must outlive the widget.
        QList<QColor> tintas{Qt::red, Qt::green, Qt::blue, Qt::black};
        auto* paleta = new ZCPaletaWidget(&tintas, nullptr, false, true);
        paleta->setHorizontal(2);
        Formulario formulario({paleta});
        QVERIFY(formulario.m_listo);
        QSignalSpy elegido(paleta, &ZCPaletaWidget::colorSelected);
        // With two colours in a row, blue stands right below red.
        Pulsa(Qt::Key_Down);
        Pulsa(Qt::Key_Return);
        QCOMPARE(elegido.takeLast().first().value<QColor>(), QColor(Qt::blue));
        // Blue is there already and is not added twice, so cyan makes the fifth.
        paleta->AddColor(Qt::blue);
        paleta->AddColor(Qt::cyan);
        QCOMPARE(tintas.size(), 5);
        // Cyan is the one that goes, so adding a colour has also moved the focus to it.
        paleta->RemoveColorFoco();
        QCOMPARE(tintas, (QList<QColor>{Qt::red, Qt::green, Qt::blue, Qt::black}));
    }
};

QTEST_MAIN(tst_editores)
#include "tst_editores.moc"
