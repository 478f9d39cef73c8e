/*
 * Rebuilds three deleted tables through the user interface and requires that each, written as a
 * stream, equals its original byte for byte. initTestCase copies the data box into m_originales
 * before it deletes them from m_solucion. Completa then makes or completes one table: the Haz
 * methods add what is missing, Borra removes what is left over, and m_mano sets the properties.
 * The instructions of the triggers follow in EscribeDisparadores, when the three tables exist. A
 * failed check leaves just the method it stands in, which is why currentTestFailed() is asked
 * after many of the calls.
 */
#include "core/kinds/Actualizacion.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "devgui/datamodel/ZCMapTablaEditView.h"
#include "devgui/datamodel/schema/CrearTabla.h"
#include "devgui/wizards/table/ZCNuevaTablaWizard.h"
#include "examples/ribera/Piezas.h"
#include "tests/devgui/designers/HechoAMano.h"
#include "tests/devgui/editors/UnIdioma.h"
#include "tests/devgui/process/LineasPorTeclado.h"
#include "tests/devgui/wizards/Manos.h"

#include <QComboBox>
#include <QLineEdit>
#include <QListWidget>
#include <QMessageBox>
#include <QPushButton>
#include <QToolBar>
#include <QTreeWidget>
#include <QUndoStack>

/// Customers, invoices and their lines, deleted from the sample solution and made anew in their place: with the wizard
/// for new tables, the window of the table, the inspector, the list of parts and the editor of instructions.
class TestTablasAMano : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void threeTablesAreMadeByHand();

private:
    static ZCMapObjeto* ConAsistente(ZCMapCaja*, const ZCMapObjeto* como);
    /// Everything that the original has and the table does not have yet.
    void Completa(const char* id);
    void EscribeDisparadores(const char* id);
    void HazCampo(const ZCMapObjeto* tabla, ZCMapObjeto* como);
    void HazIndice(ZCMapObjeto* tabla, ZCMapObjeto* como);
    void HazActualizacion(ZCMapObjeto* tabla, ZCMapObjeto* como);
    void Pulsa(const QString& accion);
    void Elige(const QString& accion, const QString& tabla);
    void Borra(ZCMapObjeto*);

    Solucion m_solucion{};
    ZCMapCajaDatos m_originales; ///< out of sight, so that what it names are the new tables
    std::unique_ptr<HechoAMano> m_mano;
};

// Two objects count as equal when these bytes are equal. The version of the stream is fixed, so
// that both sides of a comparison are written in the same format.
static QByteArray FlujoDe(const ZCMapObjeto* objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    objeto->SaveBinary(s);
    return bytes;
}

void TestTablasAMano::initTestCase()
{
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(QLocale::Spanish, QLocale::Spain); // names are typed in it
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    m_mano = std::make_unique<HechoAMano>();
    DejaUnIdioma(m_solucion.datos);
    // The copy has to be taken after DejaUnIdioma, or the originals would differ from the new
    // tables in their languages, and before the tables are deleted below.
    QDataStream s(DatosDeCaja(m_solucion.datos));
    QVERIFY(m_originales.LoadBinary(s));
    for (const char* id : {"LINEAS", "FACTURAS", "CLIENTES"})
        QVERIFY(m_solucion.datos->DeleteObjeto(moTabla, Id(id)));
    QCoreApplication::processEvents();
}

/// The pages that a table without ready-made fields needs.
ZCMapObjeto* TestTablasAMano::ConAsistente(ZCMapCaja* caja, const ZCMapObjeto* como)
{
    const bool hija = GetTipoTabla(como) == ttSubMaestro;
    // Written to be called again for every page: it goes by what is visible and not by a count of
    // pages. It has to live until the wizard returns, which is why it is a named local.
    const Manos manos([&](QWidget* ventana) {
        if (!qobject_cast<ZCNuevaTablaWizard*>(ventana) || !QTest::qWaitForWindowActive(ventana))
            return;
        auto* tipos = Manos::Visible<QListWidget>(ventana);
        // No current row means that the first page has not been filled in yet, so a second call
        // does not type the name again. Home goes to row 0, and Down to row 1 for a table that
        // belongs to another.
        if (tipos && tipos->currentRow() < 0) {
            for (auto* texto : ventana->findChildren<QLineEdit*>())
                if (texto->isVisible() && texto->isEnabled() && texto->text().isEmpty())
                    QTest::keyClicks(texto, como->GetIdentificador().GetTexto());
            tipos->setFocus();
            QTest::keyClick(tipos, Qt::Key_Home);
            if (hija)
                QTest::keyClick(tipos, Qt::Key_Down);
        }
        if (auto* padre = Manos::Visible<QComboBox>(ventana)) {
            padre->setFocus();
            // Goes down until the parent is shown, but at most count() times, so a parent that is
            // not in the list cannot keep the loop running.
            for (int i = 0;
                 i < padre->count() && !padre->currentText().contains(GetIDTablaDatosPadre(como).ObtenerIDLegible());
                 ++i)
                QTest::keyClick(padre, Qt::Key_Down);
        }
        // The right side runs only if there was no "Siguiente" to press, so the wizard is finished
        // on its last page.
        Manos::Pulsa(ventana, QStringLiteral("Siguiente")) || Manos::Pulsa(ventana, QStringLiteral("Finalizar"));
    });
    return CrearTablaConAsistente(caja, nullptr).tabla;
}

// Clicks the button in the first toolbar of the window whose text is exactly this one. Most
// commands work on the selected part, so callers select it first.
void TestTablasAMano::Pulsa(const QString& texto)
{
    QWidget* ventana = m_mano->GetVentana();
    QApplication::setActiveWindow(ventana); // without a window manager a list or dialog leaves none active
    auto* barra = ventana->findChild<QToolBar*>();
    for (QAction* accion : barra->actions())
        if (accion->text() == texto) {
            QVERIFY2(accion->isEnabled(), qPrintable(texto));
            QTest::mouseClick(barra->widgetForAction(accion), Qt::LeftButton);
            return;
        }
    QFAIL(qPrintable(texto));
}

void TestTablasAMano::Elige(const QString& accion, const QString& tabla)
{
    Pulsa(accion);
    const QWidget* popup = QApplication::activePopupWidget();
    auto* lista = popup ? popup->findChild<QTreeWidget*>() : nullptr;
    QVERIFY(lista);
    // Searches the first column of the top-level items for a text that contains the name, and the
    // first match is taken.
    const QList<QTreeWidgetItem*> items = lista->findItems(tabla, Qt::MatchContains);
    QVERIFY2(!items.isEmpty(), qPrintable(tabla));
    lista->setCurrentItem(items.first());
    QTest::keyClick(lista, Qt::Key_Return);
}

// The question is answered while Pulsa is still running. When this returns the part no longer
// exists, and the caller must not use its pointer again.
void TestTablasAMano::Borra(ZCMapObjeto* parte)
{
    const Manos manos([](QWidget* ventana) {
        if (const auto* pregunta = qobject_cast<QMessageBox*>(ventana))
            QTest::mouseClick(pregunta->button(QMessageBox::Yes), Qt::LeftButton);
    });
    m_mano->GetVentana()->SelectMapObjeto(parte);
    const QPointer<ZCMapObjeto> borrada(parte);
    Pulsa(QStringLiteral("Borrar subobjeto"));
    QVERIFY(!borrada);
}

void TestTablasAMano::HazCampo(const ZCMapObjeto* tabla, ZCMapObjeto* como)
{
    ZCMapObjeto* campo = tabla->GetObjeto(moCampo, como->GetIdentificador());
    const ZCMapObjeto* codigo = GetCampoCodigo(tabla);
    // The wizard may have made the link to the parent table already, under another name. If the
    // original field links to that same parent, the existing one is taken and Iguala gives it the
    // right name; a new link would be a second one to the same table.
    if (!campo && codigo && GetMapCampoPadre(codigo) && GetIDTablaEnlazada(como) == GetIDTablaDatosPadre(tabla)) {
        campo = GetMapCampoPadre(codigo);
    } else if (!campo) {
        if (GetTipoCampoPuntero(como) == cpMaestro)
            Elige(QStringLiteral("Nuevo enlace a maestro"), GetIDLegibleTablaEnlazada(como));
        else if (GetTipoCampoPuntero(como) == cpEstatica)
            Elige(QStringLiteral("Nuevo enlace a estatica"), GetIDLegibleTablaEstaticaEnlazada(como));
        else
            Pulsa(QStringLiteral("Nuevo campo"));
        campo = m_mano->GetMostrado();
    }
    QVERIFY(campo && campo->GetTipo() == moCampo);
    const QString falla = m_mano->Iguala(campo, como);
    QVERIFY2(falla.isEmpty(), qPrintable(como->GetIdentificador().GetTexto() + ": " + falla));
}

void TestTablasAMano::HazIndice(ZCMapObjeto* tabla, ZCMapObjeto* como)
{
    ZCMapObjeto* indice = tabla->GetObjeto(moIndice, como->GetIdentificador());
    if (!indice) {
        // The command makes an index of the selected field, so the field of the first part is
        // selected; it must exist by now, and Completa therefore makes the fields before the
        // indexes.
        m_mano->GetVentana()->SelectMapObjeto(
            tabla->GetObjeto(moCampo, GetCampoParte(HechoAMano::GetPartes(como, moParteIndice).first())));
        Pulsa(QStringLiteral("Nuevo índice del campo"));
        indice = m_mano->GetMostrado();
    }
    QVERIFY(indice && indice->GetTipo() == moIndice);
    QCOMPARE(m_mano->Iguala(indice, como), QString());
    QCOMPARE(m_mano->Partes(indice, como, moParteIndice), QString());
}

void TestTablasAMano::HazActualizacion(ZCMapObjeto* tabla, ZCMapObjeto* como)
{
    ZCMapObjeto* actualizacion = tabla->GetObjeto(moActualizacion, como->GetIdentificador());
    if (!actualizacion) {
        // An update starts from the link field it goes through, so that field is what has to be
        // selected.
        m_mano->GetVentana()->SelectMapObjeto(tabla->GetObjeto(moCampo, GetCampoEnlazadoActualizacion(como)));
        Pulsa(QStringLiteral("Nueva actualización"));
        actualizacion = m_mano->GetMostrado();
    }
    QVERIFY(actualizacion && actualizacion->GetTipo() == moActualizacion);
    QCOMPARE(m_mano->Iguala(actualizacion, como), QString());
    QCOMPARE(m_mano->Partes(actualizacion, como, moComponenteActualizacion), QString());
}

// Can be called again for a table that exists: the wizard is then skipped, and parts already there
// are only compared and corrected. Triggers are created here without their instructions.
void TestTablasAMano::Completa(const char* id)
{
    ZCMapObjeto* original = m_originales.GetObjeto(moTabla, Id(id));
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, Id(id));
    if (!tabla)
        tabla = ConAsistente(m_solucion.datos, original);
    QVERIFY(tabla);
    QCOMPARE(tabla->GetIdentificador(), original->GetIdentificador());
    QUndoStack* pila = m_mano->Abre<ZCMapTablaEditView>(tabla)->GetUndoStack();
    // Taken after the wizard has finished, since its work is not on the undo stack of this window;
    // index 0 of the stack must lead back to exactly these bytes.
    const QByteArray antes = FlujoDe(tabla);
    QCOMPARE(m_mano->Iguala(tabla, original), QString());

    for (ZCMapObjeto* como : HechoAMano::GetPartes(original, moCampo)) {
        // The last invoice of a customer is found through what an index of the invoices makes.
        if (GetTipoCampoPuntero(como) == cpSingularPorIndice &&
            !tabla->GetObjeto(moHistorico, GetIDHistoricoDeSingularCampo(como)))
            continue;
        HazCampo(tabla, como);
        if (QTest::currentTestFailed())
            return;
    }
    // The wizard and each link have made more than is wanted.
    for (EMITipoMapObjeto kind : {moIndice, moCampo})
        for (ZCMapObjeto* parte : HechoAMano::GetPartes(tabla, kind))
            if (!original->GetObjeto(kind, parte->GetIdentificador()))
                Borra(parte);
    for (ZCMapObjeto* como : HechoAMano::GetPartes(original, moIndice)) {
        HazIndice(tabla, como);
        if (QTest::currentTestFailed())
            return;
    }
    for (ZCMapObjeto* como : HechoAMano::GetPartes(original, moActualizacion)) {
        HazActualizacion(tabla, como);
        if (QTest::currentTestFailed())
            return;
    }
    for (const ZCMapObjeto* como : HechoAMano::GetPartes(original, moTrigger)) {
        if (GetTriggerTabla(tabla, GetTipoTrigger(como)))
            continue;
        // Has to be ready before the click, because the type is chosen while Pulsa is still
        // running.
        const Teclado elige(QStringList{QLatin1Char('\'') + GetDescripcionTipoTrigger(como) + QLatin1Char('\''),
                                        QStringLiteral("Return")});
        Pulsa(QStringLiteral("Nuevo trigger"));
        QVERIFY(GetTriggerTabla(tabla, GetTipoTrigger(como)));
    }

    // All of it can be taken back.
    const QByteArray despues = FlujoDe(tabla);
    pila->setIndex(0);
    QCOMPARE(FlujoDe(tabla), antes);
    pila->setIndex(pila->count());
    QCOMPARE(FlujoDe(tabla), despues);
}

void TestTablasAMano::EscribeDisparadores(const char* id)
{
    const ZCMapObjeto* original = m_originales.GetObjeto(moTabla, Id(id));
    const ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, Id(id));
    for (const ZCMapObjeto* como : HechoAMano::GetPartes(original, moTrigger)) {
        const auto ventana = Abre(GetTriggerTabla(tabla, GetTipoTrigger(como)));
        QCOMPARE(EscribeLineas(GetArbol(*ventana), LeeLineas(como), false), QString());
    }
}

void TestTablasAMano::threeTablesAreMadeByHand()
{
    // CLIENTES comes twice. In the first round its field of kind cpSingularPorIndice is skipped,
    // as the moHistorico it needs appears only with an index of FACTURAS; the second round finds
    // that and adds the field.
    for (const char* id : {"CLIENTES", "FACTURAS", "LINEAS", "CLIENTES"}) {
        Completa(id);
        if (QTest::currentTestFailed())
            return;
    }
    // They name what the links between the tables have made.
    for (const char* id : {"CLIENTES", "FACTURAS", "LINEAS"}) {
        EscribeDisparadores(id);
        if (QTest::currentTestFailed())
            return;
    }
    for (const char* id : {"CLIENTES", "FACTURAS", "LINEAS"}) {
        const ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, Id(id));
        const ZCMapObjeto* original = m_originales.GetObjeto(moTabla, Id(id));
        // Comes before the comparison of bytes because it tells in words what differs, while the
        // bytes only tell that something does.
        QCOMPARE(HechoAMano::Difieren(tabla, original, true), QString());
        QVERIFY2(FlujoDe(tabla) == FlujoDe(original), id);
    }
    // A line is one of its invoice.
    ZCMapObjeto* lineas = m_solucion.datos->GetObjeto(moTabla, Id("LINEAS"));
    // Stands after the comparisons because it adds an index that the original does not have. An
    // index of the selected field alone would have 1 part; here 2 are expected.
    m_mano->Abre<ZCMapTablaEditView>(lineas)->SelectMapObjeto(GetCampoCodigo(lineas));
    Pulsa(QStringLiteral("Nuevo índice del campo"));
    QCOMPARE(NumeroPartesIndice(m_mano->GetMostrado()), 2);
    QCOMPARE(GetTipoIndice(m_mano->GetMostrado()), tiClaveUnica); // or no link would find it
}

QTEST_MAIN(TestTablasAMano)
#include "tst_tablas_a_mano.moc"
