/*
 * Checks a model that lists the parts of one kind in an object, moves and deletes them, and keeps
 * up when they are deleted elsewhere. init gives each test and each data row a new table with the
 * fields A to E, and cleanup closes the boxes again. Orden reads the order back from the stored
 * table and not from the model, so a move that changed only the display would fail.
 */
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/process/ZCOrdenFisicoModel.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "examples/ribera/Piezas.h"

#include <QAbstractItemModelTester>
#include <QtTest>

#include <algorithm>

/// A list of parts: shown, moved, deleted, and followed when others change it.
class TestOrdenFisico : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void moving_data();
    void moving();
    void deleting();
    void whatOthersChange();
    void aPluralLinkFollowsTheOrderOfItsIndex();

private:
    QString Orden() const;

    ZCMapCaja* m_caja = nullptr;
    ZCMapObjeto* m_tabla = nullptr;
};

void TestOrdenFisico::init()
{
    m_caja = GetEstibador()->NewCajaDatos();
    m_tabla = Nuevo(m_caja, moTabla, "T", "T");
    // Clears whatever fields a new table brings, so that the order starts as exactly ABCDE.
    m_tabla->DeleteAllObjetos(moCampo);
    for (const char* id : {"A", "B", "C", "D", "E"})
        Nuevo(m_tabla, moCampo, id, id);
}

QString TestOrdenFisico::Orden() const
{
    QString orden;
    for (const ZCMapObjeto* campo : GetSubObjetos(m_tabla, moCampo))
        orden += campo->GetIdentificador().GetTexto();
    return orden;
}

void TestOrdenFisico::moving_data()
{
    QTest::addColumn<QList<int>>("filas");
    QTest::addColumn<int>("pasos");
    QTest::addColumn<QString>("orden");
    QTest::addColumn<QList<int>>("elegidas");

    // C and D move as one block past E, which steps in front of them.
    QTest::newRow("a block down") << QList<int>{2, 3} << 1 << "ABECD" << QList<int>{3, 4};
    QTest::newRow("two apart up") << QList<int>{1, 3} << -1 << "BADCE" << QList<int>{0, 2};
    // A cannot rise above row 0 and is not reported as moved; B still passes it.
    QTest::newRow("one at the edge") << QList<int>{0, 1} << -1 << "BACDE" << QList<int>{0};
    // A row counts once however often it is named: B goes from 1 to 3, not further.
    QTest::newRow("twice the same") << QList<int>{1, 1} << 2 << "ACDBE" << QList<int>{3};
    QTest::newRow("nowhere") << QList<int>{1} << 0 << "ABCDE" << QList<int>{};
}

void TestOrdenFisico::moving()
{
    QFETCH(const QList<int>, filas);
    QFETCH(const int, pasos);
    ZCOrdenFisicoModel model;
    const QAbstractItemModelTester tester(&model, QAbstractItemModelTester::FailureReportingMode::QtTest);
    model.SetMapObjeto(m_tabla, moCampo);
    QModelIndexList indices;
    for (int fila : filas)
        indices.append(model.index(fila, fila % 2));
    QItemSelection seleccion;
    model.DesplazaSubobjetosEnLista(indices, pasos, seleccion);
    QTEST(Orden(), "orden");
    QList<int> elegidas;
    for (const QItemSelectionRange& rango : qAsConst(seleccion))
        for (int fila = rango.top(); fila <= rango.bottom(); ++fila)
            elegidas.append(fila);
    std::sort(elegidas.begin(), elegidas.end());
    QTEST(elegidas, "elegidas");
}

void TestOrdenFisico::deleting()
{
    ZCOrdenFisicoModel model;
    const QAbstractItemModelTester tester(&model, QAbstractItemModelTester::FailureReportingMode::QtTest);
    model.SetMapObjeto(m_tabla, moCampo);
    QSignalSpy quitadas(&model, &QAbstractItemModel::rowsRemoved);
    m_tabla->GetObjetoEn(moCampo, 3)->SetEstilos(qint32(eoAuto)); // what the system makes stays
    QVERIFY(
        model.DeleteSubobjetosEnLista({model.index(1, 0), model.index(1, 1), model.index(3, 0), model.index(4, 0)}));
    // B, D and E were named, B by two of its columns; D is automatic and stays. B and E are not
    // neighbours, so each goes with a rowsRemoved of its own.
    QCOMPARE(Orden(), QStringLiteral("ACD"));
    QCOMPARE(quitadas.size(), 2);
    QVERIFY(!model.DeleteSubobjetosEnLista({}));
    m_caja->SetBloqueada(false);
    QVERIFY(!model.DeleteSubobjetosEnLista({model.index(0, 0)}));
    QCOMPARE(Orden(), QStringLiteral("ACD"));
}

void TestOrdenFisico::whatOthersChange()
{
    ZCOrdenFisicoModel model;
    const QAbstractItemModelTester tester(&model, QAbstractItemModelTester::FailureReportingMode::QtTest);
    model.SetMapObjeto(m_tabla, moCampo);
    QCOMPARE(model.headerData(1, Qt::Horizontal).toString(), QStringLiteral("Nombre"));
    {
        // Has to be made before the deletion, while the object can still be named, and lasts until
        // after it, to the end of the block.
        const Anuncio anuncio = Anuncio::Borrado(m_tabla->GetObjetoEn(moCampo, 0));
        m_tabla->DeleteObjeto(m_tabla->GetObjetoEn(moCampo, 0));
    }
    QCOMPARE(model.rowCount(), 4);
    QCOMPARE(model.index(0, 0).data().toString(), QStringLiteral("B"));
    {
        const Anuncio anuncio = Anuncio::Borrado(m_tabla);
        // The model lets go at the announcement already, before the table is deleted, so it does
        // not keep a pointer to a deleted object.
        QCOMPARE(model.rowCount(), 0);
        m_caja->DeleteObjeto(m_tabla);
    }
    QVERIFY(!model.GetMapObjeto());
}

void TestOrdenFisico::aPluralLinkFollowsTheOrderOfItsIndex()
{
    ZCMapObjeto* detalle = Nuevo(m_caja, moTabla, "LINEAS", "Líneas");
    ZCMapObjeto* enlace = CrearEnlace(m_tabla, detalle, true);
    ZCMapObjeto* indice = detalle->GetObjeto(moIndice, m_tabla->GetIdentificador());
    CrearParteIndiceCampoCompleto(indice, Nuevo(detalle, moCampo, "OTRO", "Otro"));
    CrearParteIndiceCampoCompleto(indice, Nuevo(detalle, moCampo, "MAS", "Más"));
    CrearHistoricosAlIndice(indice);
    QVERIFY(enlace);

    ZCOrdenFisicoModel model;
    model.SetMapObjeto(indice, moParteIndice);
    QSignalSpy afectado(m_caja, &ZCMapCaja::signalMapHistoricoAfectado);
    QItemSelection seleccion;
    // Moving the third part up leaves the first where it is and affects no history; displacing the
    // first part does, and it is announced once.
    model.DesplazaSubobjetosEnLista({model.index(2, 0)}, -1, seleccion);
    QCOMPARE(afectado.size(), 0);
    model.DesplazaSubobjetosEnLista({model.index(0, 0)}, 1, seleccion);
    QCOMPARE(afectado.size(), 1);
}

QTEST_MAIN(TestOrdenFisico)
#include "tst_orden_fisico.moc"
