/*
 * Checks how sizes are written and how the model shows an archive as a tree. Sizes run through a
 * table of values around each change of unit; the tree is built by hand from three files and read
 * through a QTreeView.
 */
#include "core/connectors/ZCMultiFileDirItem.h"
#include "devgui/explorer/solutions/ZCMultiFileDirModel.h"

#include <QTreeView>
#include <QtTest>

/// What an archive holds, as people see it.
class tst_modelo_archivo : public QObject
{
    Q_OBJECT
private slots:
    void tamanos_data();
    void tamanos();
    void arbol();
};

void tst_modelo_archivo::tamanos_data()
{
    QTest::addColumn<quint64>("bytes");
    QTest::addColumn<QString>("texto");
    // The expected text also serves as the name of the row.
    const auto fila = [](quint64 bytes, const char* texto) { QTest::newRow(texto) << bytes << QString(texto); };
    fila(0, "0 byte(s)");
    fila(1023, "1,023 byte(s)");
    fila(1024, "1.00 KB");
    // One byte short of a megabyte: the unit is chosen before rounding, so 1023.999 becomes
    // 1,024.00 KB.
    fila(1048575, "1,024.00 KB");
    fila(1048576, "1.00 MB");
    // 3 * 2^29 is one and a half times 2^30.
    fila(3ULL << 29, "1.50 GB");
    fila(1ULL << 40, "1.00 TB");
}

void tst_modelo_archivo::tamanos()
{
    QFETCH(quint64, bytes);
    // Fixed, as the separators depend on the language.
    QLocale::setDefault(QLocale(QLocale::English, QLocale::UnitedStates));
    QTEST(FormatFileSize(bytes), "texto");
}

void tst_modelo_archivo::arbol()
{
    // Declared before the model, which points to it, and so destroyed after it.
    ZCMultiFileDirItem raiz;
    const QDateTime fecha(QDate(2026, 12, 27), QTime(10, 0));
    raiz.NewItemFile("installinfo.zii", ZCMultiFileDirItem::esComprimido, 0, 300, 812, fecha);
    raiz.NewItemFile("cajas/ribera.zcd", ZCMultiFileDirItem::esComprimido, 0, 90000, 1200000, fecha);
    raiz.NewItemFile("cajas/ribera.zca", 0, 0, 5, 5, fecha);
    ZCMultiFileDirModel modelo;
    QCOMPARE(modelo.rowCount(), 0);
    modelo.setRootItem(&raiz);
    QTreeView arbol;
    arbol.setModel(&modelo);
    // The paths create the folder cajas, which holds two of the files, leaving two rows at the
    // top.
    QCOMPARE(modelo.rowCount(), 2);
    const QModelIndex cajas = modelo.getItemIndex("cajas");
    QCOMPARE(modelo.getItem(cajas), raiz.GetItemCarpeta("cajas"));
    QVERIFY(!modelo.getItemIndex("cajas/ribera.zca").isValid()); // not opened yet
    arbol.expandAll();
    const QModelIndex caja = modelo.getItemIndex("cajas/ribera.zcd");
    QCOMPARE(caja.parent(), cajas);
    QCOMPARE(caja.siblingAtColumn(2).data().toString(), FormatFileSize(1200000));
    QCOMPARE(caja.siblingAtColumn(3).data().toDateTime(), fecha);
    QVERIFY(!cajas.siblingAtColumn(1).data().isValid());
}

QTEST_MAIN(tst_modelo_archivo)
#include "tst_modelo_archivo.moc"
