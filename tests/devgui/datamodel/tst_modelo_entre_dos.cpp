/*
 * Opens real editor windows on two boxes, datos and aplicacion, and checks that a command which
 * would change what somebody else holds leaves one message and no change. The tests share m_dos
 * and run in the order of their declaration. They compare GetEstado from before and after, and
 * count in m_mensajes the errors that Anota receives. Meanwhile a timer keeps calling Contesta to
 * answer modal dialogs, since a command that opens one waits until it is closed. PruebaTodo goes
 * from window to window and hands the usable commands to PruebaOrden.
 */
#include "basegui/app/ZCApplication.h"
#include "basegui/models/ZCTreeView.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/ZCMapObjetoModel.h"
#include "devgui/pickers/ZCDlgEnumSelect.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "examples/ribera/Piezas.h"
#include "tests/devgui/editors/DosPersonas.h"
#include "tests/devgui/editors/EstadoCajas.h"

#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QToolBar>
#include <QTreeWidget>
#include <QUndoStack>
#include <QtTest>

#include <memory>

/// Two developers in one data model, on a real server: what one of them holds, the other one can look at, copy and
/// print, and nothing else.
class TestModeloEntreDos : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanupTestCase() { m_dos.reset(); }
    void init() { m_mensajes.clear(); }

    void aFieldThatSomebodyUsesKeepsItsName();
    void whatSomebodyHoldsIsOnlyLookedAt();
    // Has to stay the last test: QtTest runs the slots in this order, and nothing here starts the
    // server again after Mata.
    void theSameWithoutAServer();

    // QtTest takes only slots without parameters for tests, so this one can stand among them and
    // is called just by the connection made in initTestCase.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    QMap<QString, QByteArray> GetEstado() const { return GetEstadoCajas({m_dos->datos, m_dos->aplicacion}); }
    static std::unique_ptr<ZCMapObjetoEditView> Abre(ZCMapObjeto*);
    void Contesta() const;
    QString GetImpreso() const { return m_carpeta.filePath(QStringLiteral("impreso.pdf")); }
    /// Goes through the commands of all five kinds of windows.
    void PruebaTodo();
    void PruebaOrden(ZCMapObjetoEditView*, QAction*);

    ZCApplication m_programa{QStringLiteral("prueba")};
    std::unique_ptr<DosPersonas> m_dos;
    QTemporaryDir m_carpeta;
    QStringList m_mensajes;
};

void TestModeloEntreDos::initTestCase()
{
    try {
        m_dos = std::make_unique<DosPersonas>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    Contesta();
}

/// Whoever asks gets an answer, which may bring the next question, so that the command goes on as far as it can.
void TestModeloEntreDos::Contesta() const
{
    // The next turn is asked for before anything is answered, because a click may open another
    // dialog and not return until that one is closed; the timer then fires inside the loop of the
    // new dialog.
    QTimer::singleShot(1, this, &TestModeloEntreDos::Contesta);
    QWidget* modal = QApplication::activeModalWidget();
    if (auto* pregunta = qobject_cast<QMessageBox*>(modal)) {
        QAbstractButton* si = pregunta->button(QMessageBox::Yes);
        (si ? si : pregunta->buttons().first())->click();
    } else if (auto* fichero = qobject_cast<QFileDialog*>(modal)) {
        QFile::remove(GetImpreso()); // it would ask once more
        fichero->findChild<QLineEdit*>()->setText(GetImpreso());
        // QFileDialog::accept() is protected, but in QDialog it is public and virtual, so the cast
        // still runs the one of the file dialog.
        static_cast<QDialog*>(fichero)->accept();
    } else if (auto* lista = qobject_cast<ZCDlgEnumSelect*>(modal)) {
        lista->accept();
    }
}

// Gives null, and destroys the window, if it does not become active in time, so callers have to
// check. The editor is created without a parent and belongs to the pointer returned.
std::unique_ptr<ZCMapObjetoEditView> TestModeloEntreDos::Abre(ZCMapObjeto* objeto)
{
    std::unique_ptr<ZCMapObjetoEditView> ventana(CreaEditor(objeto, nullptr));
    ventana->resize(900, 600);
    ventana->show();
    ventana->OnViewCreated();
    ventana->activateWindow();
    return QTest::qWaitForWindowActive(ventana.get()) ? std::move(ventana) : nullptr;
}

// The field is in datos, which the first developer edits, but aplicacion uses it and the second
// one holds that. The rename must therefore fail as a whole; once he has left, the same rename
// must reach both boxes.
void TestModeloEntreDos::aFieldThatSomebodyUsesKeepsItsName()
{
    QVERIFY(DosPersonas::Edita(m_dos->datos));
    QVERIFY(m_dos->LaToma(m_dos->aplicacion));
    ZCMapObjeto* facturas = m_dos->datos->GetObjeto(moTabla, Id("FACTURAS"));
    const QPointer<ZCMapObjeto> campo = facturas->GetObjeto(moCampo, Id("FORMA_PAGO"));
    const auto antes = GetEstado();
    const auto ventana = Abre(facturas);
    QVERIFY(ventana && campo);
    auto* modelo = qobject_cast<ZCMapObjetoModel*>(ventana->findChild<ZCTreeView*>()->model());
    const auto renombra = [&](const char* id) {
        return modelo->setData(modelo->GetIndex(modelo->GetItem(campo), 0), QVariant::fromValue(Id(id)));
    };
    QVERIFY(!renombra("COMO_SE_PAGA"));
    QCOMPARE(m_mensajes.size(), 1);
    const QString quien = m_dos->aplicacion->GetQuienBloquea();
    // contains() is true for an empty text, so without the first check a message that names nobody
    // would pass.
    QVERIFY2(!quien.isEmpty() && m_mensajes.first().contains(quien), qPrintable(m_mensajes.first()));
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
    QCOMPARE(ventana->GetUndoStack()->count(), 0);

    // Once he has gone, all that uses it follows.
    QVERIFY(m_dos->LaDeja(m_dos->aplicacion));
    QVERIFY(renombra("COMO_SE_PAGA"));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY(m_dos->aplicacion->EstaBloqueada() && m_dos->aplicacion->IsModified());
    ventana->GetUndoStack()->undo();
    QCoreApplication::processEvents(); // plural links are derived
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
    // The next test has the other developer take both boxes, and PruebaTodo requires that neither
    // is modified, so they are left clean and unlocked.
    for (ZCMapCaja* caja : {m_dos->datos, m_dos->aplicacion}) {
        caja->SetUnModified();
        QVERIFY(GetEstibador()->DesbloquearCaja(caja));
    }
}

// Triggers one command and counts its messages: one that starts with "Mostrar", "Imprimir" or
// "Aplicar efectos" must leave 0, another exactly 1, so a change refused in silence fails too.
// QFAIL leaves only this function, and the caller has to ask currentTestFailed().
void TestModeloEntreDos::PruebaOrden(ZCMapObjetoEditView* ventana, QAction* accion)
{
    const QString texto = accion->text();
    if (texto == QStringLiteral("Añadir nodo tabla")) // all are there already
        return;
    m_mensajes.clear();
    accion->trigger();
    QWidget* popup = QApplication::activePopupWidget();
    if (auto* lista = popup ? popup->findChild<QTreeWidget*>() : nullptr) {
        if (lista->topLevelItemCount() == 0) { // nothing to choose from
            popup->close();
            return;
        }
        lista->setCurrentItem(lista->topLevelItem(0));
        QTest::keyClick(lista, Qt::Key_Return);
    }
    QCoreApplication::processEvents();
    const bool mira = texto.startsWith(QLatin1String("Mostrar")) || texto.startsWith(QLatin1String("Imprimir")) ||
                      texto.startsWith(QLatin1String("Aplicar efectos"));
    if (m_mensajes.size() != (mira ? 0 : 1))
        QFAIL(qPrintable(ventana->GetMapObjeto()->GetFullID().GetTexto() + ", " + texto + ": " +
                         m_mensajes.join(QLatin1Char('|'))));
}

void TestModeloEntreDos::PruebaTodo()
{
    const auto antes = GetEstado();
    const struct
    {
        EMITipoMapObjeto kind, parte;
    } casos[] = {{moTabla, moCampo},
                 {moTablaEstatica, moTablaEstaticaItem},
                 {moRejilla, moColumna},
                 {moTitanGrid, moTitanCol},
                 {moEsquema, moEsquemaItem}};
    for (const auto& caso : casos) {
        const ZCMapCaja* caja = m_dos->datos->GetNumeroObjetos(caso.kind) ? m_dos->datos : m_dos->aplicacion;
        ZCMapObjeto* objeto = caja->GetObjetoEn(caso.kind, 0);
        // Index 1, the second part, is selected below, so an object with a single part is not
        // enough.
        QVERIFY2(objeto && objeto->GetNumeroObjetos(caso.parte) > 1, qPrintable(QString::number(caso.kind)));
        const auto ventana = Abre(objeto);
        QVERIFY(ventana);
        ventana->SelectMapObjeto(objeto->GetObjetoEn(caso.parte, 1));
        m_mensajes.clear();
        if (ventana->IsCopiarEnabled()) {
            ventana->Copiar();
            QCOMPARE(m_mensajes, QStringList());
            QVERIFY(!ventana->IsPegarEnabled()); // it is not offered
            ventana->Cortar();
            QCOMPARE(m_mensajes.size(), 1);
        }
        // From here on the clipboard holds the whole object, also when the copy above was skipped,
        // so the commands are tried with something in it.
        QVERIFY(ZCPortaPapelesMap().CopiarFrom(objeto));
        for (const QToolBar* barra : ventana->findChildren<QToolBar*>())
            for (QAction* accion : barra->actions()) {
                // The command before may have moved the selection, and whether this one is enabled
                // is read only after it is set again.
                ventana->SelectMapObjeto(objeto->GetObjetoEn(caso.parte, 1));
                // The one that prints on paper asks for a printer of this computer.
                if (!accion->isEnabled() || accion->text().isEmpty() || accion->text() == QLatin1String("Imprimir"))
                    continue;
                PruebaOrden(ventana.get(), accion);
                if (QTest::currentTestFailed())
                    return;
            }
        QCOMPARE(ventana->GetUndoStack()->count(), 0);
    }
    QVERIFY(QFileInfo(GetImpreso()).size() > 1000);
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
    QVERIFY(!m_dos->datos->IsModified() && !m_dos->aplicacion->IsModified());
}

void TestModeloEntreDos::whatSomebodyHoldsIsOnlyLookedAt()
{
    for (const ZCMapCaja* caja : {m_dos->datos, m_dos->aplicacion})
        QVERIFY(m_dos->LaToma(caja));
    PruebaTodo();
}

void TestModeloEntreDos::theSameWithoutAServer()
{
    m_dos->Mata();
    PruebaTodo();
}

QTEST_MAIN(TestModeloEntreDos)
#include "tst_modelo_entre_dos.moc"
