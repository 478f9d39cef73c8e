/*
 * Renames or moves the objects of the sample solution, kind by kind, and checks that it still has
 * no errors. Two tests rename: one changes a whole kind at once, the other single objects, to see
 * in the saved bytes who mentions them. The third moves a kind to a new box and back. They share
 * one solution, created before the first test, so each of them has to put names and places back
 * before the next one runs.
 */
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Solucion.h"

#include <QDataStream>
#include <QtTest>

/// A whole solution, whose objects name each other in every way there is, keeps working whatever they are called and
/// wherever they lie.
class tst_nombres_solucion : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase() { m_solucion = CreaSolucion(); }
    void otrosNombres_data() { Tipos(); }
    void otrosNombres();
    void quienLosNombra();
    void otraCaja_data() { Tipos(); }
    void otraCaja();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

private:
    static void Tipos();
    QString Errores() const { return ErroresSolucion(m_solucion).join('\n'); }
    QByteArray Objetos() const;

    Solucion m_solucion{};
};

// Gives a row for each kind from 0 up to moNumeroDeTipos - 1. The number in front keeps the row
// names apart even if two kinds are called the same.
void tst_nombres_solucion::Tipos()
{
    QTest::addColumn<EMITipoMapObjeto>("kind");
    for (int k = 0; k < moNumeroDeTipos; ++k) {
        QString nombre;
        ZCMapObjeto::GetMapInfoNombreSingular(EMITipoMapObjeto(k), nombre);
        QTest::addRow("%d %s", k, qPrintable(nombre)) << EMITipoMapObjeto(k);
    }
}

// The bytes of the objects in both boxes, to compare before and after. The qualified call takes
// the container's own SaveBinary, so what ZCMapCaja may write besides stays out of the comparison.
QByteArray tst_nombres_solucion::Objetos() const
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        caja->ZCContenedorMapObjetos::SaveBinary(s);
    return bytes;
}

/// Links find records by what is called so.
static bool EsDelCodigo(const ZCMapObjeto* o)
{
    return (o->GetTipo() == moCampo && EsCampoCodigo(o)) || (o->GetTipo() == moIndice && EsIndiceCodigo(o));
}

// Goes down the tree and appends the objects of one kind, a parent before what lies in it.
// Automatic objects and those of the code are left out, but what they contain is still looked at.
// The list is not cleared, so calls for several boxes or kinds add up.
static void Reune(const ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, QList<ZCMapObjeto*>& objetos)
{
    for (EMITipoMapObjeto suyo : en->GetTiposSubcajas())
        for (ZCMapObjeto* o : *en->GetSubcaja(suyo)) {
            if (suyo == kind && !o->EsObjetoAuto() && !EsDelCodigo(o))
                objetos.append(o);
            Reune(o, kind, objetos);
        }
}

void tst_nombres_solucion::otrosNombres()
{
    QFETCH(EMITipoMapObjeto, kind);
    QList<ZCMapObjeto*> objetos;
    Reune(m_solucion.datos, kind, objetos);
    Reune(m_solucion.aplicacion, kind, objetos);
    const QByteArray antes = Objetos();
    QList<ZCIdentificadorPrimario> ids;
    QHash<const ZCMapObjeto*, int> items; // of a fixed list: records hold one character of their codes
    for (ZCMapObjeto* o : qAsConst(objetos)) {
        ids.append(o->GetIdentificador());
        // Items are numbered within their own list, since the counter belongs to the parent: the
        // first gets 0, the second 1, and the next list begins at 0 again. Any other object called
        // X becomes Z9_X.
        const QByteArray otro =
            kind == moTablaEstaticaItem ? QByteArray::number(items[o->GetObjetoPadre()]++) : "Z9_" + ids.last().GetID();
        QVERIFY(o->SetIdentificador(ZCIdentificadorPrimario(otro), false));
    }
    // Asked while the new names are in place, but compared only after the old ones are back: a
    // failing QCOMPARE leaves the method at once, and the following rows would get a solution with
    // the wrong names.
    QString errores = Errores();
    // The dot does not match a line break, so each match is one message with the break before it,
    // and the other errors stay.
    if (kind == moTablaEstaticaItem) // formulas name its code, which then is nobody's
        errores.remove(QRegularExpression(QStringLiteral("(^|\n).*no tiene ningún ítem con el código.*")));
    for (int i = 0; i < objetos.size(); ++i)
        QVERIFY(objetos.at(i)->SetIdentificador(ids.at(i), false));
    QCOMPARE(errores, QString());
    QVERIFY(Objetos() == antes);
}

/// What changes with a name is what uses the object, and nothing else.
void tst_nombres_solucion::quienLosNombra()
{
    // Objects 0, 3, 6 and so on are renamed, as each of them means saving the principal objects
    // again.
    constexpr int UnoDeCada = 3;
    QList<const ZCMapObjeto*> principales;
    QList<ZCMapObjeto*> objetos;
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        for (int k = 0; k < moNumeroDeTipos; ++k) {
            caja->GetObjetos(EMITipoMapObjeto(k), principales);
            if (k != moTabla && k != moIndice) // whose plural links are called after them
                Reune(caja, EMITipoMapObjeto(k), objetos);
        }
    const auto bytes = [](const ZCMapObjeto* o) {
        QByteArray datos;
        QDataStream s(&datos, QIODevice::WriteOnly);
        o->SaveBinary(s);
        return datos;
    };
    QList<QByteArray> antes;
    for (const ZCMapObjeto* o : qAsConst(principales))
        antes.append(bytes(o));
    int usos = 0;
    for (int n = 0; n < objetos.size(); n += UnoDeCada) {
        ZCMapObjeto* objeto = objetos.at(n);
        QList<bool> usan;
        // Asked before the renaming, while those who use the object still name it as it is called.
        // The answers have the same positions as principales and antes.
        for (const ZCMapObjeto* o : qAsConst(principales))
            usan.append(o->UsasElObjeto(objeto));
        const ZCIdentificadorPrimario id = objeto->GetIdentificador();
        QVERIFY(objeto->SetIdentificador(ZCIdentificadorPrimario("Z9_" + id.GetID()), false));
        for (int i = 0; i < principales.size(); ++i) {
            // The principal object that contains the renamed one is saved with it, so its bytes
            // change whether it uses it or not.
            if (principales.at(i) == objeto->GetObjetoPrincipal())
                continue;
            // Works both ways: who uses the object must be saved differently now, and who does not
            // must give the same bytes as before.
            QVERIFY2(usan.at(i) == (bytes(principales.at(i)) != antes.at(i)),
                     qPrintable(id.GetTexto() + " in " + principales.at(i)->GetFullID().GetTexto()));
            usos += usan.at(i);
        }
        // The bytes in antes were taken once, with the old names, so this one must be back before
        // the next object is renamed.
        QVERIFY(objeto->SetIdentificador(id, false));
    }
    // Without a lower limit the test would also pass if nobody used anything and no bytes ever
    // changed.
    QVERIFY(usos > 50);
}

void tst_nombres_solucion::otraCaja()
{
    QFETCH(EMITipoMapObjeto, kind);
    for (ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
        if (!caja->GetNumeroObjetos(kind))
            continue;
        // The new box is of the same type as the one the objects come from, data or application.
        ZCMapCaja* otra = caja == m_solucion.datos ? static_cast<ZCMapCaja*>(GetEstibador()->NewCajaDatos())
                                                   : GetEstibador()->NewCajaAplicacion();
        otra->GetBank() = caja->GetBank(); // what scripts include is of their own project
        for (ZCMapCaja* suya : {m_solucion.datos, m_solucion.aplicacion}) { // all see each other
            otra->AddCajaHeredada(suya);
            suya->AddCajaHeredada(otra);
        }
        // A copy of the list, because moving an object takes it out of the subbox that the loop
        // would otherwise be going through.
        const ZCSubcaja objetos = *caja->GetSubcaja(kind);
        for (ZCMapObjeto* o : objetos)
            QVERIFY(GetEstibador()->MoverMapObjeto(o, otra));
        QCOMPARE(Errores(), QString());
        // The new box stands in both places of a solution, so that the objects now lying in it are
        // checked as well.
        QCOMPARE(ErroresSolucion({otra, otra}).join('\n'), QString());
        const ZCSubcaja movidos = *otra->GetSubcaja(kind);
        for (ZCMapObjeto* o : movidos)
            QVERIFY(GetEstibador()->MoverMapObjeto(o, caja));
        QCOMPARE(Errores(), QString());
        // The solution forgets the new box, empty again, before the next one is made; otherwise
        // later rows would run with more and more inherited boxes.
        for (ZCMapCaja* suya : {m_solucion.datos, m_solucion.aplicacion})
            suya->RemoveCajaHeredada(suya->GetIndexCajaHeredada(otra->GetIdentificador()));
    }
}

QTEST_GUILESS_MAIN(tst_nombres_solucion)
#include "tst_nombres_solucion.moc"
