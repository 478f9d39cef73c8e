#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCComplexWizard.h"
#include "basegui/app/ZCMainWindow.h"
#include "basegui/app/ZCSettingsMainWindow.h"
#include "basegui/app/ZCSimpleWizard.h"
#include "basegui/app/ZCWizardPage.h"

#include <QCheckBox>
#include <QDockWidget>
#include <QLabel>
#include <QLineEdit>
#include <QMenu>
#include <QProgressBar>
#include <QPushButton>
#include <QStyleFactory>
#include <QToolBar>
#include <QTreeWidget>
#include <QVBoxLayout>
#include <QtTest>

namespace {
class Dialogo : public ZCDialog
{
public:
    Dialogo() : ZCDialog(QStringLiteral("Prueba"), nullptr, QStringLiteral("Prueba"))
    {
        AseguraMainLayout()->addWidget(new QLineEdit);
        AddBotonesAceptarCancelar();
        m_pLayoutBotones->insertWidget(0, new QCheckBox(QStringLiteral("Ver todo")));
        LoadSettings();
    }
};

class Pagina : public ZCWizardPage
{
public:
    Pagina(QWidget* pWizard, bool bUltima) : ZCWizardPage(pWizard), m_bUltima(bUltima)
    {
        auto* pLayout = new QVBoxLayout(this);
        pLayout->addWidget(m_pTexto = new QLineEdit);
        connect(m_pTexto, &QLineEdit::textChanged, this, &ZCWizardPage::completeStateChanged);
    }

    void resetPage() override { m_aszLlamadas << QStringLiteral("reset"); }
    void onActivatedPage() override { m_aszLlamadas << QStringLiteral("activada"); }
    void onPostActivatedPage() override
    {
        m_aszLlamadas << (isVisible() ? QStringLiteral("visible") : QStringLiteral("oculta"));
    }
    bool isLastPage() override { return m_bUltima; }
    bool isComplete() override { return !m_pTexto->text().isEmpty(); }

    ZCWizardPage* nextPage() override
    {
        m_aszLlamadas << QStringLiteral("siguiente");
        return m_pTexto->text() == QLatin1String("corto") ? m_pFinal : m_pMedio;
    }

    QLineEdit* m_pTexto;
    QStringList m_aszLlamadas;
    ZCWizardPage* m_pMedio = nullptr;
    ZCWizardPage* m_pFinal = nullptr;
    bool m_bUltima;
};

QPushButton* Boton(QWidget* pVentana, const QString& szTexto)
{
    const auto aBotones = pVentana->findChildren<QPushButton*>();
    for (QPushButton* pBoton : aBotones) {
        if (pBoton->text().remove(QLatin1Char('&')) == szTexto)
            return pBoton;
    }
    return nullptr;
}

class AsistenteSimple : public ZCSimpleWizard
{
public:
    AsistenteSimple() : ZCSimpleWizard(nullptr) { setNumPages(2); }
    const QList<QWidget*>& Hechas() const { return m_aPaginas; }

protected:
    QWidget* createPage(int nPagina) override { return nPagina < 2 ? new QLabel(QString::number(nPagina)) : nullptr; }
};
} // namespace

class tst_ventanas : public QObject
{
    Q_OBJECT

private slots:
    void unArgumentoDaLoQueSigueAlInterruptor()
    {
        QString szValor;
        QVERIFY(ZCApplication::CheckArg(QStringLiteral("/locale="), QStringLiteral("/locale=es_ES"), szValor));
        QCOMPARE(szValor, QStringLiteral("es_ES"));
        QVERIFY(ZCApplication::CheckArg(QStringLiteral("/locale="), QStringLiteral("/locale="), szValor));
        QVERIFY(szValor.isEmpty() && !szValor.isNull());
        QVERIFY(!ZCApplication::CheckArg(QStringLiteral("/locale="), QStringLiteral("locale=x"), szValor));
    }

    void elMenuDeEstilosCambiaYRecuerdaElEstilo()
    {
        ZCApplication app(QStringLiteral("prueba"));
        ZCMainWindow ventana(QStringLiteral("prueba"));
        QCOMPARE(GetApplication(), &app);
        QCOMPARE(GetMainWindow(), &ventana);
        QCOMPARE(ventana.createMenuVer(), ventana.createMenuVer());
        QString szEstilo;
        const auto elige = [&ventana](const QString& szTexto) {
            const auto aActions = ventana.GetMenuEstilos()->actions();
            for (QAction* pAction : aActions) {
                if (pAction->text() == szTexto)
                    pAction->trigger();
            }
        };
        elige(QStringLiteral("Windows"));
        app.GetNombreCurrentEstilo(szEstilo);
        QCOMPARE(szEstilo, QStringLiteral("Windows"));
        QVERIFY(!app.SetCurrentEstilo(QStringLiteral("no such style"), false));

        app.SetCurrentEstilo(QStringLiteral("Fusion"), false);
        app.LoadSettings();
        app.GetNombreCurrentEstilo(szEstilo);
        QCOMPARE(szEstilo, QStringLiteral("Windows"));
        elige(app.GetTextoEstiloSistema());
        QVERIFY(app.EsEstiloSistema());
        app.LoadSettings();
        QVERIFY(app.EsEstiloSistema());
    }

    void unDialogoVuelveASuTamano()
    {
        {
            Dialogo dialogo;
            dialogo.show();
            dialogo.resize(433, 311);
            QTest::keyClick(&dialogo, Qt::Key_Return);
            QCOMPARE(dialogo.result(), int(QDialog::Accepted));
        }
        Dialogo dialogo;
        QCOMPARE(dialogo.size(), QSize(433, 311));
        dialogo.show();
        QTest::keyClick(&dialogo, Qt::Key_Escape);
        QCOMPARE(dialogo.result(), int(QDialog::Rejected));
    }

    void unaVentanaRecuerdaSusPaneles()
    {
        const auto crea = [] {
            auto pVentana = std::make_unique<QMainWindow>();
            auto* pDock = new QDockWidget(pVentana.get());
            pDock->setObjectName(QStringLiteral("panel"));
            pVentana->addDockWidget(Qt::LeftDockWidgetArea, pDock);
            return pVentana;
        };
        auto pVentana = crea();
        pVentana->addDockWidget(Qt::RightDockWidgetArea, pVentana->findChild<QDockWidget*>());
        ZCSettingsMainWindow(QStringLiteral("Ventana")).SaveSettings(pVentana.get(), 4);
        const auto lugar = [](QMainWindow* p) { return p->dockWidgetArea(p->findChild<QDockWidget*>()); };
        auto pOtraVersion = crea();
        ZCSettingsMainWindow(QStringLiteral("Ventana")).LoadSettings(pOtraVersion.get(), 5, true);
        QCOMPARE(lugar(pOtraVersion.get()), Qt::LeftDockWidgetArea);
        auto pMisma = crea();
        ZCSettingsMainWindow(QStringLiteral("Ventana")).LoadSettings(pMisma.get(), 4, true);
        QCOMPARE(lugar(pMisma.get()), Qt::RightDockWidgetArea);
    }

    void elProgresoSeVeMientrasDura()
    {
        ZCMainWindow ventana(QStringLiteral("prueba"));
        ventana.show();
        ventana.setValueProgressBar(5);
        ventana.InitProgressBar(QStringLiteral("Leyendo"), QString());
        ventana.setValueProgressBar(40);
        auto* pBarra = ventana.findChild<QProgressBar*>();
        QVERIFY(pBarra->isVisible());
        QCOMPARE(pBarra->value(), 40);
        ventana.EndProgressBar();
        QVERIFY(!pBarra->isVisible());
    }

    void elAsistenteVaPorDondeDicenSusPaginas()
    {
        ZCComplexWizard asistente(nullptr);
        Pagina primera(&asistente, false), media(&asistente, false), ultima(&asistente, true);
        primera.m_pMedio = &media;
        primera.m_pFinal = &ultima;
        media.m_pMedio = &ultima;
        asistente.setFirstPage(&primera);
        asistente.show();
        asistente.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&asistente));
        QTRY_COMPARE(primera.m_aszLlamadas, (QStringList{"reset", "activada", "visible"}));
        QPushButton* pSiguiente = Boton(&asistente, QStringLiteral("Siguiente"));
        QVERIFY(!pSiguiente->isEnabled());

        // By the keyboard alone: the first field has the focus, Enter goes on.
        QCOMPARE(QApplication::focusWidget(), primera.m_pTexto);
        QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("largo"));
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
        QVERIFY(media.isVisible());
        QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("x"));
        asistente.SetVisibleBotonNext(false);
        asistente.SetTextoBotonNext(QStringLiteral("Instalar"));
        asistente.SetVisibleBotonNext(true);
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
        QVERIFY(ultima.isVisible());
        QCOMPARE(pSiguiente->text(), QStringLiteral("&Finalizar"));

        // Back the same way, then the short one.
        Boton(&asistente, QStringLiteral("Atrás"))->click();
        QVERIFY(media.isVisible());
        Boton(&asistente, QStringLiteral("Atrás"))->click();
        QVERIFY(primera.isVisible());
        QVERIFY(!Boton(&asistente, QStringLiteral("Atrás"))->isEnabled());
        primera.m_pTexto->setText(QStringLiteral("corto"));
        pSiguiente->click();
        QVERIFY(ultima.isVisible());
        QCOMPARE(primera.m_aszLlamadas.count(QStringLiteral("siguiente")), 2);
        ultima.m_pTexto->setText(QStringLiteral("y"));
        pSiguiente->click();
        QCOMPARE(asistente.result(), int(QDialog::Accepted));
        QVERIFY(!asistente.isVisible());
    }

    void elAsistenteSimpleHaceSusPaginasAlLlegar()
    {
        AsistenteSimple asistente;
        asistente.show();
        QCOMPARE(asistente.Hechas().size(), 1);
        QPushButton* pSiguiente = Boton(&asistente, QStringLiteral("Siguiente"));
        pSiguiente->click();
        QCOMPARE(static_cast<QLabel*>(asistente.Hechas().last())->text(), QStringLiteral("1"));
        QCOMPARE(pSiguiente->text(), QStringLiteral("&Finalizar"));
        Boton(&asistente, QStringLiteral("Atrás"))->click();
        QCOMPARE(asistente.Hechas().size(), 1);
        pSiguiente->click();
        pSiguiente->click();
        QCOMPARE(asistente.result(), int(QDialog::Accepted));
    }

    void unaAccionAbreSuPopupBajoSuBoton()
    {
        QMainWindow ventana;
        QToolBar* pToolBar = ventana.addToolBar(QString());
        auto* pAction = new ZCAction(QStringLiteral("&Añadir..."), &ventana);
        pAction->SetShortcut(QKeySequence(QStringLiteral("Ctrl+N")), Qt::WidgetWithChildrenShortcut, true);
        QCOMPARE(pAction->toolTip(), QStringLiteral("Añadir (Ctrl+N)"));
        pToolBar->addAction(pAction);
        auto* pPopup = new QLabel(QStringLiteral("tablas"), &ventana);
        pAction->SetWidgetPopup(pPopup, pToolBar);
        ventana.show();
        QVERIFY(!pPopup->isVisible());
        pAction->trigger();
        QVERIFY(pPopup->isVisible());
        const QWidget* pBoton = pToolBar->widgetForAction(pAction);
        QVERIFY(pPopup->geometry().top() >= pBoton->mapToGlobal(QPoint(0, pBoton->height())).y());
        pAction->trigger();
        QVERIFY(!pPopup->isVisible());
    }

    void unArbolComoPopupSeCierra()
    {
        QMainWindow ventana;
        ventana.resize(400, 300);
        QToolBar* pToolBar = ventana.addToolBar(QString());
        auto* pAction = new ZCAction(QStringLiteral("Añadir"), &ventana);
        pToolBar->addAction(pAction);
        auto* pArbol = new QTreeWidget(&ventana);
        pAction->SetWidgetPopup(pArbol, pToolBar);
        ventana.show();
        QVERIFY(QTest::qWaitForWindowExposed(&ventana));
        pAction->trigger();
        QVERIFY(pArbol->isVisible());
        QTest::keyClick(pArbol, Qt::Key_Escape);
        QVERIFY(!pArbol->isVisible());

        // The window system gives the press to the window; its button must not open the tree again.
        const QWidget* pBoton = pToolBar->widgetForAction(pAction);
        const QPoint boton = pBoton->mapTo(&ventana, pBoton->rect().center());
        for (const bool bAbierto : {true, false, true}) {
            QTest::mouseClick(ventana.windowHandle(), Qt::LeftButton, Qt::NoModifier, boton);
            QCoreApplication::processEvents();
            QCOMPARE(pArbol->isVisible(), bAbierto);
        }
        QTest::mouseClick(ventana.windowHandle(), Qt::LeftButton, Qt::NoModifier, QPoint(390, 290));
        QVERIFY(!pArbol->isVisible());
    }
};

QTEST_MAIN(tst_ventanas)
#include "tst_ventanas.moc"
