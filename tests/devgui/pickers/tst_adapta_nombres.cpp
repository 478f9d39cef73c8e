/*
 * Checks how AdaptaNombres puts new names in place of old ones, with a table of texts, name pairs
 * and expected results. Each row goes through CambiaId and CambiaNombre separately, both starting
 * from the same text, since identifiers and readable names follow different rules.
 */
#include "devgui/pickers/clipboard/AdaptaNombres.h"

#include <QtTest>

/// New names for old ones, in identifiers and in what people read.
class TestAdaptaNombres : public QObject
{
    Q_OBJECT

private slots:
    void names_data();
    void names();
};

void TestAdaptaNombres::names_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("pares");  // old=new, ...
    QTest::addColumn<QString>("comoId"); // - where it stays
    QTest::addColumn<QString>("comoNombre");
    const auto fila = [](const char* texto, const char* pares, const char* comoId, const char* comoNombre) {
        QTest::newRow(qPrintable(QString::fromUtf8(texto) + ": " + QString::fromUtf8(pares)))
            << QString::fromUtf8(texto) << QString::fromUtf8(pares) << QString::fromUtf8(comoId)
            << QString::fromUtf8(comoNombre);
    };
    // In an identifier an underscore or the end has to follow the old name, but a letter may
    // precede it, so CLIX stays and XCLI changes. Readable text needs a whole word, and an
    // underscore counts as part of one.
    fila("A_CLI_CLI", "CLI=PROV", "A_PROV_PROV", "-");
    fila("CLIX", "CLI=PROV", "-", "-");
    fila("XCLI", "CLI=PROV", "XPROV", "-");
    fila("CLIENTES_PROVEEDORES", "CLIENTES=PROVEEDORES,PROVEEDORES=ACREEDORES", "PROVEEDORES_ACREEDORES", "-");
    fila("LINEA_FACTURA", "FACTURA=PEDIDO,LINEA_FACTURA=LINEAS", "LINEAS", "LINEAS");
    // Just the last A stands at the end, so AA stays and A becomes AA, which gives AAAA.
    fila("AAA", "A=AA", "AAAA", "-");
    fila("CLI", "CLI=", "-", "-");
    fila("CLI", "=PROV", "-", "-");
    // Capitals count in an identifier but not in readable text, where the new name takes them over
    // from the text found.
    fila("CLIENTES", "Clientes=Proveedores", "-", "PROVEEDORES");
    fila("clientes", "Clientes=Proveedores", "-", "proveedores");
    fila("Listado de Clientes", "Clientes=Proveedores", "Listado de Proveedores", "Listado de Proveedores");
    fila("Clientes y clientes", "Clientes=Proveedores", "-", "Proveedores y proveedores");
    fila("ClientesVip y clientes_", "Clientes=Proveedores", "-", "-");
    fila("Los clientes (VIP)", "Clientes (VIP)=Socios", "-", "Los socios");
    fila("los artículos", "Artículos=Servicios", "-", "los servicios");
    fila("Clientes, proveedores", "Clientes=Proveedores,Proveedores=Acreedores", "-", "Proveedores, acreedores");
}

void TestAdaptaNombres::names()
{
    QFETCH(QString, texto);
    QFETCH(QString, pares);
    AdaptaNombres nombres;
    for (const QString& par : pares.split(','))
        nombres.Anade(par.section('=', 0, 0), par.section('=', 1));
    QString id = texto, nombre = texto;
    QTEST(nombres.CambiaId(id) ? id : QStringLiteral("-"), "comoId");
    QTEST(nombres.CambiaNombre(nombre) ? nombre : QStringLiteral("-"), "comoNombre");
}

QTEST_GUILESS_MAIN(TestAdaptaNombres)
#include "tst_adapta_nombres.moc"
