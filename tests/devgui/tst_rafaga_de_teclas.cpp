#include "devgui/shell/RafagaDeTeclas.h"

#include <QtTest>

/// What comes as a scanner sends it, and what people and other programs type.
class tst_rafaga_de_teclas : public QObject
{
    Q_OBJECT
private slots:
    void esLectura_data();
    void esLectura();
};

void tst_rafaga_de_teclas::esLectura_data()
{
    QTest::addColumn<QString>("teclas"); // "^" is Shift, "<" the key that deletes
    QTest::addColumn<int>("ms");
    QTest::addColumn<int>("trasLetra");
    QTest::addColumn<bool>("leido");
    const struct
    {
        const char *nombre, *teclas;
        int ms, trasLetra;
        bool leido;
    } casos[] = {
        {"a code", "8400026000015\n", 2, 0, true},
        {"slowly", "8400026000015\n", 35, 0, true},
        {"behind a quantity", "8400026000015\n", 2, 200, true},
        {"with Tab", "8400026000015\t", 2, 0, true},
        {"with letters and Shift", "^A^B^C-1234^X\n", 2, 0, true},
        {"two, each with two Returns", "8400026000015\n\n8400026000022\n\n", 2, 0, true},
        {"without Return", "8400026000015", 2, 0, false},
        {"typed", "8400026000015\n", 60, 0, false},
        {"while somebody writes", "8400026000015\n", 2, 100, false},
        {"a short number", "1550\n", 0, 0, false},
        {"a name", "manzanilla\n", 0, 0, false},
        {"a text", "tel. 941234567\n", 0, 0, false},
        {"in the place of its short form", "<<941234567\n", 0, 0, false},
        {"a name and a password", "ana\tsecreto2027\n", 0, 0, false},
        {"a code and more", "8400026000015\nhoy", 0, 0, false},
    };
    for (const auto& caso : casos)
        QTest::newRow(caso.nombre) << QString(caso.teclas) << caso.ms << caso.trasLetra << caso.leido;
}

void tst_rafaga_de_teclas::esLectura()
{
    QFETCH(QString, teclas);
    QFETCH(int, ms);
    QFETCH(int, trasLetra);
    QFETCH(bool, leido);
    RafagaDeTeclas rafaga;
    quint32 hora = 1000;
    if (trasLetra)
        rafaga.Anade('x', hora);
    hora += quint32(trasLetra);
    for (const QChar tecla : teclas) {
        static const QHash<QChar, quint32> mandos = {{'\n', 0xff0d}, {'\t', 0xff09}, {'^', 0xffe1}, {'<', 0xff08}};
        rafaga.Anade(mandos.value(tecla, tecla.unicode()), hora);
        hora += quint32(ms);
    }
    QCOMPARE(rafaga.EsLectura(), leido);
}

QTEST_APPLESS_MAIN(tst_rafaga_de_teclas)
#include "tst_rafaga_de_teclas.moc"
