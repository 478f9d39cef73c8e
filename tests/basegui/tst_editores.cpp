#include "basegui/display/ZCCalendar.h"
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

#include <QStandardItemModel>
#include <QStyledItemDelegate>
#include <QTableWidget>
#include <QToolBar>
#include <QVBoxLayout>
#include <QtTest>

namespace {
/// A window with some editors one below the other, the first with the focus.
class Formulario : public QWidget
{
public:
    explicit Formulario(const QList<QWidget*>& aEditores)
    {
        auto* pLayout = new QVBoxLayout(this);
        for (QWidget* pEditor : aEditores)
            pLayout->addWidget(pEditor);
        show();
        activateWindow();
        m_bListo = QTest::qWaitForWindowActive(this);
        setFocus();
        aEditores.first()->setFocus(Qt::TabFocusReason);
    }

    bool m_bListo;
};

/// Types as a person does: into whatever has the focus.
void Teclea(const QString& szTexto) { QTest::keyClicks(QApplication::focusWidget(), szTexto); }
void Pulsa(Qt::Key eTecla, Qt::KeyboardModifiers modifiers = Qt::NoModifier)
{
    QWidget* pWidget =
        QApplication::activePopupWidget() ? QApplication::activePopupWidget() : QApplication::focusWidget();
    if (pWidget->focusWidget())
        pWidget = pWidget->focusWidget();
    QTest::keyClick(pWidget, eTecla, modifiers);
}

class Elector : public ZLineEditBrowser
{
public:
    using ZLineEditBrowser::ZLineEditBrowser;
    int m_nVeces = 0;

protected:
    void onPressBrowser() override { ++m_nVeces; }
};

/// Cells whose editors are browsers of three kinds.
class Delegado : public QStyledItemDelegate
{
public:
    QWidget* createEditor(QWidget* pParent, const QStyleOptionViewItem&, const QModelIndex& index) const override
    {
        ZAbstractBrowser* pEditor = nullptr;
        if (index.column() == 0)
            pEditor = new ZLineEditBrowser(pParent);
        else if (index.column() == 1)
            pEditor = new ZNumberSpinBoxBrowser(pParent, true);
        else
            pEditor = new ZDateEditBrowser(pParent);
        pEditor->SetCaptureAndSendTabs();
        return pEditor;
    }
};
} // namespace

class tst_editores : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase() { QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain)); }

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
        QTest::newRow("letters and a third decimal are refused") << "1a2,345"
                                                                 << "12.34"
                                                                 << "12,34 €";
        QTest::newRow("beyond the range nothing more can be written") << "9999999"
                                                                      << "999999"
                                                                      << "999.999,00 €";
        QTest::newRow("a sign alone is no number") << "-"
                                                   << "5"
                                                   << "5,00 €";
    }

    void numeroTecleado()
    {
        QFETCH(QString, teclas);
        auto* pNumero = new ZNumberSpinBox;
        pNumero->setRange(-999999, 999999);
        pNumero->SetFormatoNumerico(ZNumberSpinBox::FormatoMoneda);
        pNumero->setValue(5);
        Formulario formulario({pNumero, new ZLineEdit});
        QVERIFY(formulario.m_bListo);
        Teclea(teclas);
        Pulsa(Qt::Key_Tab);
        QTEST(pNumero->valueText(), "valor");
        QTEST(pNumero->text().replace(QChar(0xA0), QLatin1Char(' ')), "texto");
    }

    void ningunDigitoSePierde()
    {
        auto* pNumero = new ZNumberSpinBox;
        const QString szLargo = QStringLiteral("9007199254740993.12345678901234567");
        pNumero->setRangeText(QStringLiteral("-1") + QString(33, '0'), QStringLiteral("1") + QString(33, '0'));
        pNumero->setValueText(szLargo);
        Formulario formulario({pNumero, new ZLineEdit});
        QVERIFY(formulario.m_bListo);
        Pulsa(Qt::Key_Tab);
        // Looked at, not touched: also the decimals that it does not show are still there.
        QCOMPARE(pNumero->valueText(), szLargo);
        pNumero->setFocus();
        Pulsa(Qt::Key_Up);
        QCOMPARE(pNumero->valueText(), QStringLiteral("9007199254740994.12345678901234567"));
        pNumero->selectAll();
        Teclea(QStringLiteral("9007199254740993,12"));
        QCOMPARE(pNumero->valueText(), QStringLiteral("9007199254740993.12"));
    }

    void unNumeroPuedeQuedarVacio()
    {
        auto* pNumero = new ZNumberSpinBox;
        pNumero->setRange(1, 50);
        pNumero->setValue(20);
        Formulario formulario({pNumero, new ZLineEdit});
        QVERIFY(formulario.m_bListo);
        QSignalSpy espia(pNumero, &ZNumberSpinBox::valueChanged);
        Pulsa(Qt::Key_Delete);
        Pulsa(Qt::Key_Tab);
        QVERIFY(pNumero->isEmpty());
        QCOMPARE(pNumero->text(), QString());
        QCOMPARE(espia.count(), 1);
        pNumero->setFocus();
        Pulsa(Qt::Key_Tab);
        QVERIFY(pNumero->isEmpty());
        QCOMPARE(espia.count(), 1);
    }

    void laRuedaDelRatonSoloCambiaElEditorActivo()
    {
        auto* pNumero = new ZNumberSpinBox;
        pNumero->setValue(10);
        Formulario formulario({new ZLineEdit, pNumero});
        QVERIFY(formulario.m_bListo);
        const auto gira = [pNumero] {
            const QPoint centro = pNumero->rect().center();
            QWheelEvent rueda(centro, pNumero->mapToGlobal(centro), QPoint(), QPoint(0, 120), Qt::NoButton,
                              Qt::NoModifier, Qt::NoScrollPhase, false);
            QApplication::sendEvent(pNumero, &rueda);
        };
        gira();
        QCOMPARE(pNumero->value(), 10.0);
        pNumero->setFocus();
        gira();
        QCOMPARE(pNumero->value(), 11.0);
    }

    void fechaTecleada_data()
    {
        QTest::addColumn<QString>("formato");
        QTest::addColumn<QString>("teclas");
        QTest::addColumn<QDateTime>("valor");
        const int nAno = QDate::currentDate().year();
        const QDateTime anterior(QDate(2020, 1, 2), QTime(3, 4));
        const auto fecha = [](int nAno, int nMes, int nDia, int nHora = 0, int nMinuto = 0) {
            return QDateTime(QDate(nAno, nMes, nDia), QTime(nHora, nMinuto));
        };
        QTest::newRow("whole") << "dd/MM/yyyy"
                               << "15/03/2024" << fecha(2024, 3, 15);
        QTest::newRow("in a hurry") << "dd/MM/yyyy"
                                    << "5-3" << fecha(nAno, 3, 5);
        QTest::newRow("without separators") << "dd/MM/yyyy"
                                            << "150324" << fecha(2024, 3, 15);
        QTest::newRow("without separators, with the century") << "dd/MM/yyyy"
                                                              << "15031998" << fecha(1998, 3, 15);
        QTest::newRow("an old year of two digits") << "dd/MM/yyyy"
                                                   << "1/2/87" << fecha(1987, 2, 1);
        QTest::newRow("a name") << "d MMMM yyyy"
                                << "15 mar 2024" << fecha(2024, 3, 15);
        QTest::newRow("year first, day and month only") << "yyyy-MM-dd"
                                                        << "3-15" << fecha(nAno, 3, 15);
        QTest::newRow("with time") << "dd/MM/yyyy HH:mm"
                                   << "15/3/24 9:5" << fecha(2024, 3, 15, 9, 5);
        QTest::newRow("without its time") << "dd/MM/yyyy HH:mm"
                                          << "15/3/24" << fecha(2024, 3, 15);
        QTest::newRow("no such day") << "dd/MM/yyyy"
                                     << "31/02/2024" << anterior;
        QTest::newRow("nothing") << "dd/MM/yyyy"
                                 << "" << QDateTime();
    }

    void fechaTecleada()
    {
        QFETCH(QString, formato);
        QFETCH(QString, teclas);
        auto* pFecha = new ZDateTimeEdit;
        pFecha->setDisplayFormat(formato);
        pFecha->setDateTime(QDateTime(QDate(2020, 1, 2), QTime(3, 4)));
        Formulario formulario({pFecha, new ZLineEdit});
        QVERIFY(formulario.m_bListo);
        Pulsa(Qt::Key_Delete);
        Teclea(teclas);
        Pulsa(Qt::Key_Tab);
        QTEST(pFecha->dateTime(), "valor");
    }

    void unaFechaVaciaSigueVacia()
    {
        auto* pFecha = new ZDateEdit;
        auto* pHora = new ZTimeEdit;
        Formulario formulario({pFecha, pHora, new ZLineEdit});
        QVERIFY(formulario.m_bListo);
        QSignalSpy espia(pFecha, &ZDateEdit::dateChanged);
        Pulsa(Qt::Key_Return);
        Pulsa(Qt::Key_Tab);
        Pulsa(Qt::Key_Tab);
        QVERIFY(!pFecha->date().isValid());
        QVERIFY(!pHora->time().isValid());
        QVERIFY(espia.isEmpty());
        pFecha->setDate(QDate(2024, 2, 29));
        pFecha->setDate(QDate());
        QCOMPARE(espia.count(), 2);
        QCOMPARE(espia.last().first().toDate(), QDate());
        QCOMPARE(pFecha->text(), QString());
    }

    void loQueNoEsUnaFechaSigueEscrito()
    {
        auto* pFecha = new ZDateEdit;
        pFecha->setDisplayFormat(QStringLiteral("dd/MM/yyyy"));
        pFecha->setDate(QDate(2026, 2, 1));
        Formulario formulario({pFecha, new ZLineEdit});
        QVERIFY(formulario.m_bListo);
        Pulsa(Qt::Key_Delete);
        Teclea(QStringLiteral("31/02/2026"));
        Pulsa(Qt::Key_Return);
        Pulsa(Qt::Key_Tab);
        QCOMPARE(pFecha->text(), QStringLiteral("31/02/2026"));
        QVERIFY(!pFecha->hasAcceptableInput());
        QCOMPARE(pFecha->date(), QDate(2026, 2, 1));
        pFecha->clear();
        QVERIFY(pFecha->hasAcceptableInput());
    }

    void unDiaQueEmpiezaALaUnaTambienEsUnDia()
    {
        const QByteArray zona = qgetenv("TZ");
        qputenv("TZ", "America/Havana");
        tzset();
        ZDateEdit fecha;
        fecha.setDate(QDate(2024, 3, 9));
        fecha.stepBy(1);
        const QDate leida = fecha.date();
        qputenv("TZ", zona);
        tzset();
        QCOMPARE(leida, QDate(2024, 3, 10));
    }

    void lasFlechasCambianLaParteDelCursor()
    {
        auto* pFecha = new ZDateEdit;
        pFecha->setDate(QDate(2024, 1, 31));
        Formulario formulario({pFecha});
        QVERIFY(formulario.m_bListo);
        Pulsa(Qt::Key_Up);
        QCOMPARE(pFecha->date(), QDate(2024, 2, 1));
        Pulsa(Qt::Key_Home);
        for (int i = 0; i < 4; ++i)
            Pulsa(Qt::Key_Right);
        Pulsa(Qt::Key_Down);
        QCOMPARE(pFecha->date(), QDate(2024, 1, 1));
        Pulsa(Qt::Key_End);
        Pulsa(Qt::Key_Up);
        QCOMPARE(pFecha->date(), QDate(2025, 1, 1));
    }

    void elCalendarioSeUsaConElTeclado()
    {
        auto* pFecha = new ZDateEdit;
        pFecha->setCalendarPopup(true);
        pFecha->setDate(QDate(2024, 3, 15));
        Formulario formulario({pFecha});
        QVERIFY(formulario.m_bListo);
        Pulsa(Qt::Key_F4);
        auto* pPopup = pFecha->findChild<ZCEditorPopup*>();
        QVERIFY(pPopup && pPopup->isVisible());
        Pulsa(Qt::Key_PageDown);
        Pulsa(Qt::Key_Right);
        Pulsa(Qt::Key_Return);
        QVERIFY(!pPopup->isVisible());
        QCOMPARE(pFecha->date(), QDate(2024, 4, 16));
        Pulsa(Qt::Key_Down, Qt::AltModifier);
        QVERIFY(pPopup->isVisible());
        Pulsa(Qt::Key_Right);
        Pulsa(Qt::Key_Escape);
        QVERIFY(!pPopup->isVisible());
        QCOMPARE(pFecha->date(), QDate(2024, 4, 16));
    }

    void elBotonSePulsaConElTeclado()
    {
        auto* pTecleado = new Elector(nullptr, false);
        auto* pElegido = new Elector(nullptr, true);
        Formulario formulario({pTecleado, pElegido});
        QVERIFY(formulario.m_bListo);
        Teclea(QStringLiteral("a b"));
        QCOMPARE(pTecleado->text(), QStringLiteral("a b"));
        QCOMPARE(pTecleado->m_nVeces, 0);
        Pulsa(Qt::Key_F4);
        QCOMPARE(pTecleado->m_nVeces, 1);
        pTecleado->SetTeclaAceleradora(QKeySequence(QStringLiteral("Shift+F4")));
        Pulsa(Qt::Key_F4);
        Pulsa(Qt::Key_F4, Qt::ShiftModifier);
        QCOMPARE(pTecleado->m_nVeces, 2);
        pTecleado->setReadOnly(true);
        Pulsa(Qt::Key_F4, Qt::ShiftModifier);
        QCOMPARE(pTecleado->m_nVeces, 2);

        Pulsa(Qt::Key_Tab);
        Pulsa(Qt::Key_Space);
        QTest::mouseDClick(pElegido->m_pLineEdit, Qt::LeftButton);
        QCOMPARE(pElegido->m_nVeces, 2);
        QCOMPARE(pElegido->text(), QString());
    }

    void enUnaTablaElTabuladorPasaDeCeldaEnCelda()
    {
        QTableWidget tabla(2, 3);
        Delegado delegado;
        tabla.setItemDelegate(&delegado);
        tabla.setItem(0, 1, new QTableWidgetItem);
        tabla.item(0, 1)->setData(Qt::EditRole, 1.5);
        tabla.setItem(0, 2, new QTableWidgetItem);
        tabla.item(0, 2)->setData(Qt::EditRole, QDate(2024, 1, 1));
        tabla.show();
        tabla.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&tabla));
        tabla.setCurrentCell(0, 0);
        tabla.editItem(tabla.item(0, 0) ? tabla.item(0, 0)
                                        : (tabla.setItem(0, 0, new QTableWidgetItem), tabla.item(0, 0)));
        Teclea(QStringLiteral("uno"));
        Pulsa(Qt::Key_Tab);
        QCOMPARE(tabla.currentColumn(), 1);
        Teclea(QStringLiteral("27"));
        Pulsa(Qt::Key_Tab);
        QCOMPARE(tabla.currentColumn(), 2);
        Teclea(QStringLiteral("4/5/2024"));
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
        auto* pTexto = new QLineEdit;
        popup.setEditor(pTexto);
        QSignalSpy aceptado(&popup, &ZCEditorPopup::accepted);
        QSignalSpy cancelado(&popup, &ZCEditorPopup::rejected);
        popup.show();
        QVERIFY(popup.geometry().top() >= ventana.geometry().bottom());
        Pulsa(Qt::Key_Return);
        QVERIFY(!popup.isVisible());
        QCOMPARE(aceptado.count(), 1);
        popup.show();
        Pulsa(Qt::Key_Escape);
        popup.show();
        QTest::mouseClick(&popup, Qt::LeftButton, Qt::NoModifier, QPoint(-20, -20));
        QVERIFY(!popup.isVisible());
        QCOMPARE(aceptado.count(), 1);
        QCOMPARE(cancelado.count(), 2);
    }

    void elWidgetQueMantieneElFocoRecibeLasTeclas()
    {
        auto* pEditor = new ZLineEdit;
        auto* pOtro = new ZLineEdit;
        Formulario formulario({pEditor, pOtro});
        QVERIFY(formulario.m_bListo);
        QSignalSpy terminado(pEditor, &QLineEdit::editingFinished);
        ZCEditorPopup popup(pEditor);
        popup.setEditor(new QListWidget);
        popup.SetVerBotones(false);
        popup.SetWidgetMantenerFoco(pEditor);
        popup.show();
        QTest::keyClicks(&popup, QStringLiteral("abc"));
        QCOMPARE(pEditor->text(), QStringLiteral("abc"));
        QVERIFY(popup.isVisible());
        QVERIFY(terminado.isEmpty());
        QTest::keyClick(&popup, Qt::Key_Tab);
        QVERIFY(!popup.isVisible());
        QVERIFY(pOtro->hasFocus());
    }

    void losEstilosSeMarcanEnSuLista()
    {
        auto* pEstilos = new ZCEditBrowserEstilos;
        pEstilos->setEstilos(0b1001, {"Uno", "Dos", "Tres", "Cuatro"}, 0b0111);
        Formulario formulario({pEstilos});
        QVERIFY(formulario.m_bListo);
        QCOMPARE(pEstilos->text(), QStringLiteral("Uno, Cuatro"));
        QSignalSpy espia(pEstilos, &ZLineEditBrowser::editingFinished);
        Pulsa(Qt::Key_F4);
        Pulsa(Qt::Key_Space);
        Pulsa(Qt::Key_Down);
        Pulsa(Qt::Key_Space);
        Pulsa(Qt::Key_Return);
        QCOMPARE(pEstilos->getEstilos(), 0b1010u);
        QCOMPARE(pEstilos->text(), QStringLiteral("Dos, Cuatro"));
        QCOMPARE(espia.count(), 1);
    }

    void laListaDeTextosSeEditaPorLineas()
    {
        auto* pLista = new ZCEditBrowserStringList;
        pLista->setLista({"a", "b"});
        Formulario formulario({pLista});
        QVERIFY(formulario.m_bListo);
        Pulsa(Qt::Key_F4);
        Pulsa(Qt::Key_Return);
        Teclea(QStringLiteral("c"));
        Pulsa(Qt::Key_Tab);
        Pulsa(Qt::Key_Space);
        QCOMPARE(pLista->m_aszLista, (QStringList{"a", "b", "c"}));
    }

    void elArbolSoloDejaElegirSusHojas()
    {
        QStandardItemModel model;
        auto* pCliente = new QStandardItem(QStringLiteral("Cliente"));
        pCliente->appendRow(new QStandardItem(QStringLiteral("Nombre")));
        model.appendRow(pCliente);
        auto* pArbol = new ZCComboTree;
        pArbol->m_bSoloHojas = true;
        pArbol->SetModel(&model);
        Formulario formulario({pArbol});
        QVERIFY(formulario.m_bListo);
        QSignalSpy espia(pArbol, &ZCComboTree::modelIndexSelected);
        Pulsa(Qt::Key_Down);
        QTRY_VERIFY(pArbol->GetTreeView()->isVisible());
        QTest::keyClick(pArbol->GetTreeView(), Qt::Key_Return);
        QVERIFY(espia.isEmpty());
        QVERIFY(pArbol->GetTreeView()->isVisible());
        QTest::keyClick(pArbol->GetTreeView(), Qt::Key_Down);
        QTest::keyClick(pArbol->GetTreeView(), Qt::Key_Return);
        QCOMPARE(espia.count(), 1);
        QCOMPARE(pArbol->GetCurrentModelIndex().data().toString(), QStringLiteral("Nombre"));
        QVERIFY(!pArbol->GetTreeView()->isVisible());
    }

    void elTextoEnriquecidoTomaFormato()
    {
        auto* pTexto = new ZTextEdit;
        Formulario formulario({pTexto});
        QVERIFY(formulario.m_bListo);
        QCOMPARE(pTexto->GetText(), QString());
        Teclea(QStringLiteral("uno"));
        Pulsa(Qt::Key_B, Qt::ControlModifier);
        QVERIFY(pTexto->GetText().contains(QLatin1String("font-weight:600")) ||
                pTexto->GetText().contains(QLatin1String("font-weight:700")));
        QVERIFY(pTexto->document()->isModified());
        const QString szHtml = pTexto->GetText();
        pTexto->SetText(szHtml);
        QCOMPARE(pTexto->GetText(), szHtml);
        QVERIFY(!pTexto->document()->isModified());
        pTexto->SetAceptaTextoEnriquecido(false);
        QCOMPARE(pTexto->GetText(), QStringLiteral("uno"));
        QVERIFY(!pTexto->GetToolBar(ZTextEdit::Estilos)->isVisible());
    }

    void enUnaCeldaDeTextoEnterEsDeLaCelda()
    {
        auto* pTexto = new ZCEditBrowserTexto(nullptr, false, Qt::AlignRight);
        pTexto->m_bEnterAcepta = true;
        Formulario formulario({pTexto});
        QVERIFY(formulario.m_bListo);
        Teclea(QStringLiteral("a"));
        Pulsa(Qt::Key_Return);
        Pulsa(Qt::Key_Return, Qt::ControlModifier);
        Teclea(QStringLiteral("b"));
        QCOMPARE(pTexto->GetTexto(), QStringLiteral("a\nb"));
        Pulsa(Qt::Key_F4);
        Teclea(QStringLiteral("c"));
        Pulsa(Qt::Key_Tab);
        Pulsa(Qt::Key_Space);
        QCOMPARE(pTexto->GetTexto(), QStringLiteral("a\nbc"));
        QVERIFY(pTexto->document()->isModified());
    }

    void losColoresSeEligenConLasFlechas()
    {
        QList<QColor> aColores{Qt::red, Qt::green, Qt::blue, Qt::black};
        auto* pPaleta = new ZCPaletaWidget(&aColores, nullptr, false, true);
        pPaleta->setHorizontal(2);
        Formulario formulario({pPaleta});
        QVERIFY(formulario.m_bListo);
        QSignalSpy elegido(pPaleta, &ZCPaletaWidget::colorSelected);
        Pulsa(Qt::Key_Down);
        Pulsa(Qt::Key_Return);
        QCOMPARE(elegido.takeLast().first().value<QColor>(), QColor(Qt::blue));
        pPaleta->AddColor(Qt::blue);
        pPaleta->AddColor(Qt::cyan);
        QCOMPARE(aColores.size(), 5);
        pPaleta->RemoveColorFoco();
        QCOMPARE(aColores, (QList<QColor>{Qt::red, Qt::green, Qt::blue, Qt::black}));
    }
};

QTEST_MAIN(tst_editores)
#include "tst_editores.moc"
