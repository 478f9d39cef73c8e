/*
 * Checks the name, value, description and role that Qt's accessibility interface reports for a set
 * of editors and display widgets. One test is table-driven: each row holds a factory and the text
 * expected from the widget it builds, and the test puts that widget in a window beside a label.
 * Two further tests cover which inserted-text events get through and how a refused keystroke is
 * announced. The expected texts are Spanish, so they rely on the default locale being set before
 * the first widget is built.
 */
#include "basegui/display/ZCCalendar.h"
#include "basegui/display/ZCCoverFlow.h"
#include "basegui/display/ZClockWidget.h"
#include "basegui/display/ZGaugeWidget.h"
#include "basegui/display/ZThermometerWidget.h"
#include "basegui/editors/ZCComboTree.h"
#include "basegui/editors/ZCEditBrowserStringList.h"
#include "basegui/editors/ZCPaletaWidget.h"
#include "basegui/editors/ZDateEditBrowser.h"
#include "basegui/editors/ZLineEditBrowser.h"
#include "basegui/editors/ZNumberSpinBoxBrowser.h"
#include "basegui/editors/ZTextEdit.h"

#include <QAccessible>
#include <QLabel>
#include <QStandardItemModel>
#include <QToolButton>
#include <QVBoxLayout>
#include <QtTest>

#include <functional>

namespace {
QString Dice(QObject* objeto, QAccessible::Text que)
{
    // An object with no interface yields an empty string, so a comparison fails with a message
    // instead of dereferencing null.
    const QAccessibleInterface* interfaz = QAccessible::queryAccessibleInterface(objeto);
    return interfaz ? interfaz->text(que) : QString();
}
} // namespace

using Crea = std::function<QWidget*()>;
Q_DECLARE_METATYPE(Crea)

/// What a screen reader is told of each widget.
class tst_accesibles : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test runs this before the other slots. The decimal comma in "21,5" and the day and month
    // names in the calendar row depend on it.
    void initTestCase() { QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain)); }

    void seLlamaComoSuEtiquetaYDiceSuValor_data()
    {
        QTest::addColumn<Crea>("crea");
        QTest::addColumn<QString>("valor");
        // Values are streamed in the order of the addColumn calls, factory first. The factory is
        // only stored here; the widget is built when its row runs.
        const auto fila = [](const char* nombre, const QString& valor, const Crea& crea) {
            QTest::newRow(nombre) << crea << valor;
        };
        fila("line", "Ana", [] {
            auto* editor = new ZLineEditBrowser;
            editor->setText("Ana");
            return editor;
        });
        fila("number", "12", [] {
            auto* editor = new ZNumberSpinBoxBrowser;
            qobject_cast<ZNumberSpinBox*>(editor->GetWidget())->setDecimals(0);
            qobject_cast<ZNumberSpinBox*>(editor->GetWidget())->setValue(12);
            return editor;
        });
        // The text is day first: QDate(2026, 4, 3) is 3 April, hence 03/04/2026.
        fila("date", "03/04/2026", [] {
            auto* editor = new ZDateEditBrowser;
            editor->setDate(QDate(2026, 4, 3));
            return editor;
        });
        fila("text", "Hola", [] {
            auto* editor = new ZTextEdit;
            editor->SetText("Hola");
            return editor;
        });
        fila("tree", "Cliente / Nombre", [] {
            auto* editor = new ZCComboTree;
            auto* modelo = new QStandardItemModel(editor);
            auto* cliente = new QStandardItem("Cliente");
            cliente->appendRow(new QStandardItem("Nombre"));
            modelo->appendRow(cliente);
            editor->SetModel(modelo);
            // With the path shown, choosing the child must give "Cliente / Nombre" and not just
            // "Nombre".
            editor->m_bMuestraCamino = true;
            editor->SetCurrentModelIndex(cliente->child(0)->index());
            return editor;
        });
        fila("calendar", "viernes, 3 de abril de 2026", [] { return new ZCCalendar(nullptr, QDate(2026, 4, 3)); });
        // The index counts from 0 but the spoken position from 1, so index 0 of two items reads "1
        // de 2".
        fila("pictures", "Café, 1 de 2", [] {
            auto* fila = new ZCCoverFlow;
            fila->AddItems(2);
            fila->SetTituloItem(0, "Café");
            fila->SelectAtIndex(0);
            return fila;
        });
        fila("colours", "#ff0000", [] {
            // Static, so the address handed to the widget stays valid after the factory returns.
            static QList<QColor> colores{Qt::red, Qt::blue};
            return new ZCPaletaWidget(&colores, nullptr, false, false);
        });
        fila("gauge", "40", [] {
            auto* medidor = new ZGaugeWidget;
            medidor->setValue(40);
            return medidor;
        });
        fila("thermometer", "21,5", [] {
            auto* medidor = new ZThermometerWidget;
            medidor->setValue(21.5);
            return medidor;
        });
    }
    void seLlamaComoSuEtiquetaYDiceSuValor()
    {
        QFETCH(Crea, crea);
        QWidget ventana;
        auto* layout = new QVBoxLayout(&ventana);
        QWidget* widget = crea();
        auto* etiqueta = new QLabel("&Campo");
        // The buddy link gives the widget its name; the ampersand only marks the shortcut, so
        // "Campo" is expected.
        etiqueta->setBuddy(widget);
        layout->addWidget(etiqueta);
        layout->addWidget(widget);
        ventana.show();
        // A composite editor may hand focus to an inner widget, and the reader is told about the
        // one that ends up with it. Without a proxy, the widget itself is checked.
        QWidget* conFoco = widget;
        while (conFoco->focusProxy())
            conFoco = conFoco->focusProxy();
        QCOMPARE(Dice(conFoco, QAccessible::Name), QString("Campo"));
        QTEST(Dice(conFoco, QAccessible::Value), "valor");
        // Of what paints itself, the desktop's readers ask for nothing else.
        if (dynamic_cast<ZCAccesible*>(conFoco))
            QTEST(Dice(conFoco, QAccessible::Description), "valor");
        // A button that shows an icon still needs a name to be spoken; its tooltip identifies it
        // if the check fails.
        for (const QToolButton* boton : ventana.findChildren<QToolButton*>())
            if (boton->isVisible() && !boton->icon().isNull())
                QVERIFY2(!Dice(const_cast<QToolButton*>(boton), QAccessible::Name).isEmpty(),
                         qPrintable(boton->toolTip()));
    }

    /// What is there before it is seen, and passwords.
    void unTextoOcultoSeCalla()
    {
        // Static because the handler must be a plain function pointer, so its lambda cannot
        // capture a local.
        static QStringList dicho;
        QAccessible::installUpdateHandler(
            [](QAccessibleEvent* aviso) { dicho << static_cast<QAccessibleTextInsertEvent*>(aviso)->textInserted(); });
        CallaTextosOcultos();
        // Installing null returns the handler in place and leaves none active, so events Qt raises
        // by itself, as when the window shows, do not reach the list.
        const QAccessible::UpdateHandler avisa = QAccessible::installUpdateHandler(nullptr);
        QWidget ventana;
        auto* nombre = new QLineEdit(&ventana);
        auto* clave = new QLineEdit(&ventana);
        clave->setEchoMode(QLineEdit::Password);
        const auto escribe = [&](QLineEdit* linea, const QString& texto) {
            QAccessibleTextInsertEvent aviso(linea, 0, texto);
            avisa(&aviso);
        };
        // The window is still hidden, so this text must be dropped. Of the two sent after show(),
        // the password is dropped too and only "Ana" remains.
        escribe(nombre, "temprano");
        ventana.show();
        escribe(clave, "secreto");
        escribe(nombre, "Ana");
        QCOMPARE(dicho, QStringList("Ana"));
    }

    /// Desktops read out a notification when it shows.
    void unRechazoEsUnaNoticia()
    {
        QWidget ventana;
        ventana.resize(400, 300);
        auto* numero = new ZNumberSpinBox(&ventana);
        ventana.show();
        numero->selectAll();
        QTest::keyClicks(numero, "x");
        ZCTecleado::MuestraMotivo(numero);
        // The window was given no label of its own, so the one found is the notice.
        auto* cartel = ventana.findChild<QLabel*>();
        QVERIFY(cartel && cartel->isVisible());
        QCOMPARE(QAccessible::queryAccessibleInterface(cartel)->role(), QAccessible::Notification);
        QCOMPARE(Dice(cartel, QAccessible::Name), numero->GetMotivo());
    }
};

// Supplies a main() with the application object that widgets need. The moc file is included below
// because the Q_OBJECT class is defined in a source file.
QTEST_MAIN(tst_accesibles)
#include "tst_accesibles.moc"
