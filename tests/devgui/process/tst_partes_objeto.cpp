#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCMainWindow.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "examples/ribera/Solucion.h"

#include <QAction>
#include <QClipboard>
#include <QGuiApplication>
#include <QTabWidget>
#include <QTest>
#include <QUndoStack>

class tst_partes_objeto : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void eachPartHasItsRow();
    void aFieldIsAddedMovedAndTakenBack();
    void partsAreCopiedCutAndPasted();

private:
    std::unique_ptr<ZCApplication> m_aplicacion;
    std::unique_ptr<ZCMainWindow> m_ventana;
    Solucion m_solucion{};
};

void tst_partes_objeto::initTestCase()
{
    m_aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
    m_ventana = std::make_unique<ZCMainWindow>(QStringLiteral("prueba"));
    m_solucion = CreaSolucion();
}

void tst_partes_objeto::eachPartHasItsRow()
{
    ZCOrdenFisicoTabView vista;
    auto* pestanas = vista.findChild<QTabWidget*>();
    int partes = 0;
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            for (ZCMapObjeto* objeto : *caja->GetSubcaja(kind)) {
                vista.SetMapObjeto(objeto);
                QVERIFY(!vista.NecesitaBorrarTabs());
                for (int i = 0; i < pestanas->count(); ++i) {
                    const QAbstractItemModel* modelo = static_cast<QTreeView*>(pestanas->widget(i))->model();
                    partes += modelo->rowCount();
                    for (int row = 0; row < modelo->rowCount(); ++row)
                        QVERIFY(!modelo->index(row, 0).data().toString().isEmpty());
                }
            }
    QVERIFY(partes > 500);
    QCOMPARE(m_ventana->GetUndoStack()->count(), 0);
}

void tst_partes_objeto::partsAreCopiedCutAndPasted()
{
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, QLatin1String("FAMILIAS"));
    const int antes = tabla->GetNumeroObjetos(moCampo);
    ZCOrdenFisicoTabView vista;
    vista.SetMapObjeto(tabla);
    QVERIFY(vista.PosicionaObjetoEnVista(tabla->GetObjetoEn(moCampo, 0)));
    vista.Copiar();
    QVERIFY(vista.IsPegarEnabled());
    vista.Pegar(false);
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes + 1);
    QList<ZCMapObjeto*> elegidos;
    QVERIFY(vista.GetMapObjetosSeleccionados(elegidos));
    QCOMPARE(elegidos, QList<ZCMapObjeto*>{tabla->GetObjetoEn(moCampo, antes)});
    QVERIFY(vista.IsCortarEnabled());
    vista.Cortar();
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes);
    m_ventana->GetUndoStack()->undo();
    m_ventana->GetUndoStack()->undo();
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes);
    QGuiApplication::clipboard()->clear();
}

void tst_partes_objeto::aFieldIsAddedMovedAndTakenBack()
{
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES"));
    const int antes = tabla->GetNumeroObjetos(moCampo);
    const ZCIdentificadorPrimario ultimo = tabla->GetObjetoEn(moCampo, antes - 1)->GetIdentificador();
    ZCOrdenFisicoTabView vista;
    vista.SetMapObjeto(tabla);
    vista.GetActionNuevoSubObjeto(moCampo)->trigger();
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes + 1);
    QList<ZCMapObjeto*> elegidos;
    QVERIFY(vista.GetMapObjetosSeleccionados(elegidos));
    QCOMPARE(elegidos, QList<ZCMapObjeto*>{tabla->GetObjetoEn(moCampo, antes)});

    vista.OnSubirSubobjetosSelect();
    QCOMPARE(tabla->GetObjetoEn(moCampo, antes)->GetIdentificador(), ultimo);
    QVERIFY(vista.EsSubObjetoSeleccionadoBorrable());
    vista.OnBorrarSubobjeto(false);
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes);

    QUndoStack* pila = m_ventana->GetUndoStack();
    QCOMPARE(pila->count(), 3);
    for (int campos : {antes + 1, antes + 1, antes}) {
        pila->undo();
        QTRY_COMPARE(tabla->GetNumeroObjetos(moCampo), campos); // links of extension tables are derived anew
    }
    QCOMPARE(tabla->GetObjetoEn(moCampo, antes - 1)->GetIdentificador(), ultimo);
}

QTEST_MAIN(tst_partes_objeto)
#include "tst_partes_objeto.moc"
