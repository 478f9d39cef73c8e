/*
 * Checks what a record does with initial contents, formulas and links, on small tables that a test
 * defines for itself. The definitions live in a CajaDePrueba and the stored records in a
 * BaseDePrueba; a FichaDePrueba joins a table to that base, takes values through Pon and gives
 * them back through Texto, also along a path such as CLIENTE.NAME. The box is declared before the
 * base and the base before its records, so they go away in the opposite order and no record
 * outlives its table. Expected record numbers count from 1 in the order of Agregar, so another
 * record added in between shifts them. Fields are often named by position, so the order of the
 * PonCampo calls matters too.
 */
#include "BaseDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/records/Calculados.h"
#include "core/records/Claves.h"

#include <QScopedValueRollback>
#include <QTest>

/// What a record at work does when its fields change, and how it finds the
/// records that they link to.
class tst_fichas : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test runs the private slots one by one in this order, and a method that is not declared
    // here as a slot does not run. None needs what another has left, as each makes its own box and
    // base.
    void propagacion();
    void contenidosQueSeLeen();
    void contenidosIniciales();
    void maestros();
    void trasUnEnlaceVacio();
    void submaestros();
    void laSemanaDelConductor();
    void extensionTecleada();
    void extensiones();
    void indirectos();
    void plurales();
    void singularDelMismoProveedor();
    void singularDeUnNombreLargo();
    void unDiaTieneTodasSusHoras();
    void hermanos();
    void saldosDeMuchas();
    void textosParaPersonas();
    void camposObjeto();
    void indicesComplejos();
};

namespace {

// T must be the exact type in which the property is kept, because the pointer has none: a list of
// formulas goes in as QList<ZCFormula>, an enum as qint8. SetModified comes after the write, also
// where a definition changes between two records, as Campo_ModoBuscar does in plurales.
template<class T>
void PonEnObjeto(ZCMapObjeto* objeto, int propiedad, const T& valor)
{
    *static_cast<T*>(objeto->GetDataPropiedad(propiedad)) = valor;
    objeto->SetModified();
}

// Turns a field that is already there into a link and leaves its type and length alone, unlike
// PonEnlace, which copies them from the master's code. So it also serves for virtual pointers of
// length 0 and for masters without a field ID.
void PonTipoEnlace(ZCMapObjeto* campo, EMITipoCampoPuntero enlace, const ZCMapObjeto* tabla)
{
    PonEnObjeto(campo, Campo_TipoEnlace, qint8(enlace));
    PonEnObjeto(campo, Campo_TablaEnlazada, tabla->GetFullID());
}

// Campo_Resolucion takes one formula for each leading part of the index, in the order of its
// parts.
QList<ZCFormula> Formulas(const QStringList& textos)
{
    QList<ZCFormula> formulas;
    for (const QString& texto : textos)
        formulas.append(ZCFormula(texto));
    return formulas;
}

// ID is field 0 and NAME field 1, so what a test adds begins at 2, and the positions in the tests
// count on that. No index is made here: a table whose records have to be found by their code needs
// its index ID as well.
ZCMapObjeto* TablaDeFichas(CajaDePrueba& caja, const char* id, EMITipoTabla tipo = ttMaestro)
{
    ZCMapObjeto* tabla = caja.Tabla(id, tipo);
    PonCampo(tabla, {"ID", tcNumerico, 2});
    PonCampo(tabla, {"NAME", tcAlfa256, 20});
    return tabla;
}

} // namespace

void tst_fichas::propagacion()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = caja.Tabla("LINEAS");
    // IVA stands before IMPORTE, which it reads, and IMPORTE before its own operands, so the order
    // of the fields cannot be that of the calculation. With 3 * 10 = 30 in IMPORTE, IVA becomes 30
    // * 0.21 = 6.3.
    PonCampo(tabla, {"IVA", tcNumerico, 4, 2, true, "", "#IMPORTE*0.21"});
    PonCampo(tabla, {"IMPORTE", tcFormulaNumerica, 0, 2, false, "#CANT*#PRECIO"});
    PonCampo(tabla, {"CANT", tcNumerico, 2});
    PonCampo(tabla, {"PRECIO", tcNumerico, 3, 2});
    FichaDePrueba ficha(base, tabla);
    ficha.Pon("PRECIO", "10");
    ficha.Pon("CANT", "3");
    QCOMPARE(ficha.Texto("IVA"), QStringLiteral("6.3"));
    // Nobody has written IMPORTE, but a formula whose operands change counts as changed and as
    // filled in.
    QVERIFY(ficha.HaCambiado(1) && !ficha.IsEmpty(1));
    // This write goes to the register beneath the record, which propagates nothing: IVA keeps 6.3
    // until the dependent fields are calculated on request, and then 5 * 10 * 0.21 gives 10.5.
    ficha.GetRegistro()->SetCampo(2, 5);
    QCOMPARE(ficha.Texto("IVA"), QStringLiteral("6.3"));
    ficha.CalculaContenidoIncialCamposDependientes();
    QCOMPARE(ficha.Texto("IVA"), QStringLiteral("10.5"));
    // What is written together stays, whichever comes last.
    for (const bool antes : {false, true}) {
        // A quantity of 1 would make IVA 1 * 10 * 0.21 = 2.1. As IVA is written in the same group,
        // its 1 has to win in both orders, so the calculation must know all that the group has
        // written.
        ficha.CambiaJuntos([&] {
            ficha.Pon(antes ? "IVA" : "CANT", "1");
            ficha.Pon(antes ? "CANT" : "IVA", "1");
        });
        QCOMPARE(ficha.Texto("IVA"), QStringLiteral("1"));
    }
    // The protection ends with its group: here IVA is not among what is written, so it is
    // calculated again from 5 * 10.
    ficha.CambiaJuntos([&] { ficha.Pon("CANT", "5"); });
    QCOMPARE(ficha.Texto("IVA"), QStringLiteral("10.5"));
    // Without propagation IVA keeps 10.5, where a quantity of 1 would have given 2.1.
    ficha.SetPropagaCambios(false);
    ficha.Pon("CANT", "1");
    QCOMPARE(ficha.Texto("IVA"), QStringLiteral("10.5"));
}

void tst_fichas::contenidosQueSeLeen()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = caja.Tabla("T");
    // A and B read each other. Typing 5 in A gives B = 6, and the chain has to stop there: going
    // round once more would put 7 into A. C must wait for B, as 5 + 6 = 11.
    PonCampo(tabla, {"A", tcNumerico, 2, 0, false, "", "#B+1"});
    PonCampo(tabla, {"B", tcNumerico, 2, 0, false, "", "#A+1"});
    PonCampo(tabla, {"C", tcNumerico, 2, 0, false, "", "#A+#B"});
    FichaDePrueba ficha(base, tabla);
    ficha.Pon("A", "5");
    // What was typed stays, and the field that reads both comes last.
    QCOMPARE(ficha.Texto("A"), QStringLiteral("5"));
    QCOMPARE(ficha.Texto("B"), QStringLiteral("6"));
    QCOMPARE(ficha.Texto("C"), QStringLiteral("11"));
    // Nothing is typed now, so the cycle has no natural start. It still has to come to an end and
    // leave something in A.
    ficha.InitContenidos();
    QVERIFY(!ficha.IsEmpty(0));

    // A field that reads one of a cycle follows the cycle, wherever it stands.
    ZCMapObjeto* otra = caja.Tabla("T2");
    // B and C form the cycle and A stands before both. With X = 1, B is first 1 + 0 = 1, then C is
    // 1 + 1 = 2, and A copies the final B, 1. The three texts joined are "112"; an A calculated by
    // its position would have missed B.
    PonCampo(otra, {"A", tcNumerico, 2, 0, false, "", "#B"});
    PonCampo(otra, {"B", tcNumerico, 2, 0, false, "", "#X+#C"});
    PonCampo(otra, {"C", tcNumerico, 2, 0, false, "", "#X+#B"});
    PonCampo(otra, {"X", tcNumerico, 2});
    FichaDePrueba ciclo(base, otra);
    ciclo.Pon("X", "1");
    QCOMPARE(ciclo.Texto("A") + ciclo.Texto("B") + ciclo.Texto("C"), QStringLiteral("112"));
}

void tst_fichas::contenidosIniciales()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"A", tcNumerico, 2, 0, false, "", "7"});
    PonCampo(tabla, {"B", tcNumerico, 2, 0, false, "", "#A*2"});
    PonCampo(tabla, {"C", tcNumerico, 2});
    PonCampo(tabla, {"SALE", tcHora, 3});
    FichaDePrueba ficha(base, tabla);
    // A typed value and a record number stand for what is left of earlier work. InitContenidos has
    // to sweep both away: C reads 0 again and the number is 0, as in a record that is not stored.
    ficha.Pon("C", "1");
    ficha.GetRegistro()->SetDir(4);
    ficha.InitContenidos();
    // Who has not gone home yet has not done so at midnight.
    QVERIFY(ficha.Texto("SALE").isEmpty() && !ficha.HaCambiado(3));
    // Midnight and no hour at all are two values: 0:00 shows as 00:00:00, and an empty text makes
    // the field blank again.
    ficha.Pon("SALE", "0:00");
    QCOMPARE(ficha.Texto("SALE"), QStringLiteral("00:00:00"));
    ficha.Pon("SALE", "");
    QCOMPARE(ficha.Texto("SALE"), QString());
    QCOMPARE(ficha.Texto("B"), QStringLiteral("14"));
    QCOMPARE(ficha.Texto("C"), QStringLiteral("0"));
    QCOMPARE(ficha.GetRegistro()->GetDir(), 0u);
    // A has its initial 7 and counts as changed, while C, which has no initial contents, does not,
    // although it had been typed before.
    QVERIFY(ficha.HaCambiado(0) && !ficha.HaCambiado(2));

    FichaDePrueba copia(base, tabla);
    copia.CopyFrom(&ficha);
    QCOMPARE(copia.Texto("B"), QStringLiteral("14"));
}

void tst_fichas::maestros()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaDeFichas(caja, "CLIENTES");
    PonIndice(clientes, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* pedidos = TablaDeFichas(caja, "PEDIDOS");
    PonEnlace(pedidos, "CLIENTE", clientes);
    ZCMapObjeto* notas = caja.Tabla("NOTAS");
    PonCampo(notas, {"TEXTO", tcAlfa256, 5});
    // NOTAS has no field ID, so this link has a table but no code by which a record could be
    // looked for.
    PonTipoEnlace(PonCampo(pedidos, {"NOTA", tcAlfa40, 2}), cpMaestro, notas);
    for (const char* nombre : {"Ana", "Luis"}) {
        FichaDePrueba cliente(base, clientes);
        // The first letter picks the code: Ana gets 10 and Luis 20. The gap between them is what
        // the search from 15 needs further down.
        cliente.Pon("ID", *nombre == 'A' ? "10" : "20");
        cliente.Pon("NAME", nombre);
        QVERIFY(cliente.Agregar(0));
    }
    FichaDePrueba pedido(base, pedidos);
    // An empty link and a field that is no link at all both answer with nullptr.
    QCOMPARE(pedido.TicarMaestro(Id("CLIENTE")), nullptr);
    QCOMPARE(pedido.TicarMaestro(Id("NAME")), nullptr);
    // Without a code field there is no telling which record is meant, but an empty link means none.
    QCOMPARE(pedido.TicarMaestro(Id("NOTA")), nullptr);
    pedido.Pon("NOTA", "1");
    QVERIFY(pedido.TicarMaestro(Id("NOTA")));
    pedido.Pon("CLIENTE", "20");
    QCOMPARE(pedido.Texto("CLIENTE.NAME"), QStringLiteral("Luis"));
    // The cast holds because the master of a FichaDePrueba is expected to be one too; that is what
    // gives access to its count of readings.
    auto maestro = static_cast<FichaDePrueba*>(pedido.GetFichaMaestro(Id("CLIENTE")));
    const int lecturas = maestro->lecturas;
    QCOMPARE(pedido.Texto("CLIENTE.NAME"), QStringLiteral("Luis"));
    QCOMPARE(maestro->lecturas, lecturas); // the right one is not read again
    // No customer has code 15, so the path reads blank. From there clMenor goes down to 10, and
    // the link is rewritten with the code that was found.
    pedido.Pon("CLIENTE", "15");
    QCOMPARE(pedido.Texto("CLIENTE.NAME"), QString());
    // Another position searches from the code, and the field takes what is found.
    QVERIFY(pedido.TicarMaestro(Id("CLIENTE"), clMenor));
    QCOMPARE(pedido.Texto("CLIENTE"), QStringLiteral("10"));

    // Ana was added first, so record 2 is Luis. InducirMaestro finds by itself the link that leads
    // to the table of the record it is given; an order is refused, since no field of an order
    // links to orders.
    FichaDePrueba luis(base, clientes);
    QVERIFY(luis.Leer(2));
    QVERIFY(pedido.InducirMaestro(&luis));
    QCOMPARE(pedido.Texto("CLIENTE"), QStringLiteral("20"));
    QVERIFY(!pedido.InducirMaestro(&pedido));
    // Field 2 is CLIENTE: setting no master empties the link.
    pedido.SetMaestro(2, nullptr);
    QVERIFY(pedido.IsEmpty(2));

    // A new master that is being filled in outlives the formulas that look
    // through its empty field.
    ZCFicha* nuevo = pedido.TicarMaestroOrInitContenidosMaestro(Id("CLIENTE"));
    nuevo->SetCampo(1, QStringLiteral("Eva"));
    QCOMPARE(pedido.Texto("CLIENTE.NAME"), QString());
    QCOMPARE(pedido.TicarMaestroOrInitContenidosMaestro(Id("CLIENTE")), nuevo);
    QCOMPARE(static_cast<FichaDePrueba*>(nuevo)->Texto("NAME"), QStringLiteral("Eva"));
    pedido.Init();
    QVERIFY(nuevo->IsEmpty(1));
}

void tst_fichas::trasUnEnlaceVacio()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* grupos = TablaDeFichas(caja, "GRUPOS");
    PonIndice(grupos, "ID", tiClaveUnica, {"ID"});
    PonCampo(grupos, {"ORDEN", tcNumerico, 2, 0, true});
    PonCampo(grupos, {"FECHA", tcFecha, 3});
    PonCampo(grupos, {"TIEMPO", tcTiempo, 6});
    PonCampo(grupos, {"HORA", tcHora, 3});
    PonCampo(grupos, {"DOBLE", tcFormulaNumerica, 0, 2, false, "#ORDEN*2"});
    ZCMapObjeto* fichas = TablaDeFichas(caja, "FICHAS");
    PonEnlace(fichas, "GRU", grupos);
    PonCampo(fichas, {"CAN", tcNumerico, 2});
    PonCampo(fichas, {"TIE", tcTiempo, 6});
    PonCampo(fichas, {"SUYO", tcFormulaNumerica, 0, 0, false, "#GRU.ORDEN"});
    // The group has its code and nothing more. So `con`, which links to it, and `sin`, whose link
    // is empty, can be compared: in a calculation both have to give the same.
    FichaDePrueba grupo(base, grupos);
    grupo.Pon("ID", "1");
    QVERIFY(grupo.Agregar(0));

    FichaDePrueba sin(base, fichas), con(base, fichas);
    con.Pon("GRU", "1");
    // Gives the type of the result in front of its text, as "0 8" and "1 8" differ: in the cases
    // below 0 goes with numbers and 1 with texts. CAN is always 3, so #GRU.ORDEN+#CAN+5 is 0 + 3 +
    // 5 = 8.
    const auto valor = [](FichaDePrueba& ficha, const char* formula) {
        ficha.Pon("CAN", "3");
        const ZCDato dato = ficha.GetCalculador()->Calcular(ZCFormula(QString::fromUtf8(formula)));
        return QString::number(dato.GetTipo()) + ' ' + dato.GetTexto();
    };
    // As with a group in which nothing is filled in.
    const char* const iguales[][2] = {{"#GRU.ORDEN+#CAN+5", "0 8"},
                                      {"#SUYO+#CAN+5", "0 8"},
                                      {"#GRU.DOBLE+#CAN", "0 3"},
                                      {"#GRU.ORDEN=0", "0 1"},
                                      {"#GRU.ORDEN=\"\"", "0 1"},
                                      {"#GRU.ORDEN>-1&#GRU.ORDEN<1", "0 1"},
                                      {"today()-#GRU.FECHA", "0 0"},
                                      {"#GRU.FECHA=\"\"", "0 1"},
                                      {"#GRU.NAME+#CAN", "1 3"},
                                      {"if(#CAN,#GRU.ORDEN,\"\")", "0 0"},
                                      {"max(#GRU.ORDEN,-1)", "0 0"},
                                      {"hasValue(#TIE)+hasValue(#GRU.TIEMPO)", "0 0"},
                                      {"now()-#TIE", "0 0"},
                                      {"if(#TIE,1,0)+if(#GRU.TIEMPO,1,0)+if(#GRU.HORA,1,0)", "0 0"},
                                      {"0+#TIE+#GRU.TIEMPO+#GRU.HORA", "0 0"},
                                      {"#GRU.HORA=0", "0 1"},
                                      {"toText(#GRU.HORA+3600)", "1 01:00:00"},
                                      {"toText(dateTime(\"2026-12-30\",#GRU.HORA))", "1 2026-12-30T00:00:00"}};
    // The formula stands on both sides of the comparison, so that a failure shows which case it
    // was. Note that a difference with an empty date or time is 0, and not the days or seconds
    // since some beginning.
    for (const auto& caso : iguales) {
        QCOMPARE(caso[0] + (' ' + valor(con, caso[0])), caso[0] + (' ' + QString(caso[1])));
        QCOMPARE(caso[0] + (' ' + valor(sin, caso[0])), caso[0] + (' ' + QString(caso[1])));
    }
    // What people only read is blank.
    const char* const blancos[][2] = {{"#GRU.ORDEN", "1 "},
                                      {"#SUYO", "1 "},
                                      {"\"Nº \"+#GRU.ORDEN", "1 Nº "},
                                      {"\"\"+#GRU.ORDEN+#SUYO+\".\"", "1 ."},
                                      {"trim(#GRU.ORDEN)=\"\"", "0 1"},
                                      {"\"\"=#GRU.ORDEN", "0 1"}};
    // These go with `sin` alone: a link that leads nowhere reads as an empty text of type 1 when
    // it stands by itself or is joined to a text, where a calculation takes it as 0.
    for (const auto& caso : blancos)
        QCOMPARE(caso[0] + (' ' + valor(sin, caso[0])), caso[0] + (' ' + QString::fromUtf8(caso[1])));
}

void tst_fichas::submaestros()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* provincias = TablaDeFichas(caja, "PROVINCIAS");
    PonIndice(provincias, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* ciudades = TablaDeFichas(caja, "CIUDADES", ttSubMaestro);
    PonEnlace(ciudades, "PROV", provincias);
    // The code of a city counts within its province: PROV is the parent of ID, and the index has
    // both in that order. So 1/1 and 2/1 are two cities with the same ID.
    PonEnObjeto(ciudades->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("PROV"));
    PonIndice(ciudades, "ID", tiClaveUnica, {"PROV", "ID"});
    ZCMapObjeto* clientes = TablaDeFichas(caja, "CLIENTES");
    PonEnlace(clientes, "PROV", provincias);
    PonEnlace(clientes, "CIUDAD", ciudades, "PROV");
    PonIndice(clientes, "ID", tiClaveUnica, {"ID"});
    PonCampo(clientes, {"DESTINO", tcAlfaLatin1, 20, 0, false, "", "#CIUDAD.NAME"});
    // The records are 1 for Alcoy, 2 for Baza and 3 for Guadix. No province is stored: its code is
    // enough to find a city.
    for (const char* datos : {"1/1/Alcoy", "2/1/Baza", "2/2/Guadix"}) {
        const QStringList partes = QString::fromLatin1(datos).split('/');
        FichaDePrueba ciudad(base, ciudades);
        ciudad.Pon("PROV", partes.at(0));
        ciudad.Pon("ID", partes.at(1));
        ciudad.Pon("NAME", partes.at(2));
        QVERIFY(ciudad.Agregar(0));
    }
    FichaDePrueba cliente(base, clientes);
    // With this setting a change of PROV empties CIUDAD, even though city 1 also exists in
    // province 1. Without it, as in `otro` below, the city keeps its code and is read in the new
    // province.
    cliente.SetLimpiaMaestrosDependientes(true);
    cliente.Pon("PROV", "2");
    cliente.Pon("CIUDAD", "1");
    QCOMPARE(cliente.Texto("CIUDAD.NAME"), QStringLiteral("Baza"));
    cliente.Pon("PROV", "1");
    QVERIFY(cliente.IsEmpty(3));

    FichaDePrueba guadix(base, ciudades);
    QVERIFY(guadix.Leer(3));
    // Setting the city as master must fill in its province too, as 2 alone would name no city.
    cliente.SetMaestro(3, &guadix);
    QCOMPARE(cliente.Texto("PROV") + '/' + cliente.Texto("CIUDAD"), QStringLiteral("2/2"));
    QCOMPARE(cliente.Texto("CIUDAD.NAME"), QStringLiteral("Guadix"));

    // One that comes with its province means nothing in another.
    cliente.Pon("ID", "9");
    QVERIFY(cliente.Agregar(0));
    // Three origins for the same city 2/2: customer 9, who has just been stored with it, two other
    // links of the same record, and constants. In each, province and city get their contents by
    // formulas of their own.
    const char* const iniciales[][3] = {
        {"ENVIOS", "#CLIENTES.PROV", "#CLIENTES.CIUDAD"}, {"RECOGIDAS", "#DE", "#DESDE"}, {"VISITAS", "2", "2"}};
    for (const auto& [id, provincia, ciudad] : iniciales) {
        ZCMapObjeto* envios = TablaDeFichas(caja, id);
        PonEnlace(envios, "CLIENTES", clientes);
        PonEnlace(envios, "DE", provincias);
        PonEnlace(envios, "DESDE", ciudades, "DE");
        PonEnObjeto(PonEnlace(envios, "PROV", provincias), Campo_ContenidoInicial, ZCFormula(QString(provincia)));
        PonEnObjeto(PonEnlace(envios, "CIUDAD", ciudades, "PROV"), Campo_ContenidoInicial, ZCFormula(QString(ciudad)));
        FichaDePrueba envio(base, envios);
        envio.SetLimpiaMaestrosDependientes(true);
        // The setting that clears the city is already on, so the province that the formulas bring
        // would empty the city that comes with it. Guadix has to be there after all values are in;
        // a province typed by itself then does clear it, and an empty number reads "0".
        envio.InitContenidos();
        for (const auto& [campo, valor] : {std::pair{"CLIENTES", "9"}, {"DE", "2"}, {"DESDE", "2"}})
            envio.Pon(campo, valor);
        QCOMPARE(envio.Texto("CIUDAD.NAME"), QStringLiteral("Guadix"));
        envio.Pon("PROV", "1");
        QCOMPARE(envio.Texto("CIUDAD"), QStringLiteral("0"));
    }

    // A process may name the city first. Where there is none, nothing else is meant.
    FichaDePrueba otro(base, clientes);
    // Step by step: city 1 without a province is nobody, 2/1 is Baza and 1/1 is Alcoy. Without a
    // city DESTINO is blank, and a typed Lorca then stays when the province changes, as there is
    // still no city to read.
    for (const auto& [campo, valor, destino] :
         {std::tuple{"CIUDAD", "1", ""}, std::tuple{"PROV", "2", "Baza"}, std::tuple{"PROV", "1", "Alcoy"},
          std::tuple{"CIUDAD", "", ""}, std::tuple{"DESTINO", "Lorca", "Lorca"}, std::tuple{"PROV", "2", "Lorca"}}) {
        otro.Pon(campo, valor);
        QCOMPARE(otro.Texto("DESTINO"), QString(destino));
    }
    // What it gives itself stays, and so does what has been stored, unless it names another city.
    otro.Init();
    // DESTINO is typed before the province completes the city. When PROV = 2 makes it Baza, the
    // typed Lorca has to stay.
    for (const auto& [campo, valor] : {std::pair{"ID", "1"}, {"CIUDAD", "1"}, {"DESTINO", "Lorca"}, {"PROV", "2"}})
        otro.Pon(campo, valor);
    QCOMPARE(otro.Texto("DESTINO"), QStringLiteral("Lorca"));
    // A trigger gets the record as somebody else has filled it.
    FichaDePrueba disparador(base, clientes);
    // Both records now work on one register, so what `disparador` writes is seen in `otro`. It has
    // not seen Lorca being typed and still must not replace it with Baza.
    disparador.SetRegistroExterno(otro.GetRegistro());
    disparador.Pon("PROV", "2");
    QCOMPARE(otro.Texto("DESTINO"), QStringLiteral("Lorca"));
    FichaDePrueba copia(base, clientes);
    // The city typed before CopyFrom belongs to what the copy replaces. Afterwards DESTINO counts
    // as given, as it does in the source.
    copia.Pon("CIUDAD", "1");
    copia.CopyFrom(&otro);
    copia.Pon("PROV", "2");
    QCOMPARE(copia.Texto("DESTINO"), QStringLiteral("Lorca"));
    // One that has been added serves for the next.
    copia.Pon("ID", "2");
    QVERIFY(copia.Agregar(0));
    // Agregar ends the protection of the typed DESTINO: for the next customer city 1/1 gives
    // Alcoy, although nobody has called Init.
    for (const auto& [campo, valor] : {std::pair{"ID", "3"}, {"CIUDAD", "1"}, {"PROV", "1"}})
        copia.Pon(campo, valor);
    QCOMPARE(copia.Texto("DESTINO"), QStringLiteral("Alcoy"));
    // Stored with 2/1 and Lorca, and read back. Another province with the same city code leaves
    // Lorca, though 1/1 is Alcoy. City 2 does replace it: 1/2 does not exist, so DESTINO is blank,
    // and 2/2 is Guadix.
    QVERIFY(otro.Agregar(0) && otro.Leer(otro.GetRegistro()->GetDir()));
    for (const auto& [campo, valor, destino] :
         {std::tuple{"PROV", "1", "Lorca"}, std::tuple{"CIUDAD", "2", ""}, std::tuple{"PROV", "2", "Guadix"}}) {
        otro.Pon(campo, valor);
        QCOMPARE(otro.Texto("DESTINO"), QString(destino));
    }
}

/// His hours count in the week of the day, whoever is chosen in the form.
void tst_fichas::laSemanaDelConductor()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* conductores = TablaDeFichas(caja, "CONDUCTORES");
    PonIndice(conductores, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* semanas = caja.Tabla("SEMANAS", ttSubMaestro);
    PonCampo(semanas, {"ID", tcNumerico, 4});
    PonEnlace(semanas, "CONDUCTOR", conductores);
    PonEnObjeto(semanas->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("CONDUCTOR"));
    PonCampo(semanas, {"HORAS", tcNumerico, 2});
    PonIndice(semanas, "ID", tiClaveUnica, {"CONDUCTOR", "ID"});
    ZCMapObjeto* dias = caja.Tabla("DIAS");
    // SEMANA is the code of the week within its driver, and its parent CONDUCTOR is a later field.
    // The formula makes 2026 * 100 + 1 = 202601 out of the initial 2026-01-02, which lies in the
    // first ISO week of 2026.
    PonEnObjeto(PonEnlace(dias, "SEMANA", semanas, "CONDUCTOR"), Campo_ContenidoInicial,
                ZCFormula("weekYear(#FECHA)*100+week(#FECHA)"));
    PonEnlace(dias, "CONDUCTOR", conductores);
    PonCampo(dias, {"FECHA", tcFecha, 3, 0, false, "", "\"2026-01-02\""});
    PonCampo(dias, {"HORAS", tcNumerico, 2});
    // Storing a day adds its HORAS to those of the week that SEMANA leads to. A modification has
    // to take them from the former week as well, which the balances of all four weeks show.
    ZCMapObjeto* actualizacion = dias->NewObjeto(moActualizacion);
    PonEnObjeto(actualizacion, Actualizacion_CampoEnlazado, Id("SEMANA"));
    ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
    PonEnObjeto(componente, ComponenteActualizacion_Campo, Id("HORAS"));
    PonEnObjeto(componente, ComponenteActualizacion_Formula, ZCFormula("#HORAS"));
    // The four weeks are stored as 1/202601, 1/202602, 2/202601 and 2/202602, and `horas` lists
    // their totals in this order. It reads them with a new record each time, so it sees what is
    // stored.
    for (const char* conductor : {"1", "2"})
        for (const char* suya : {"202601", "202602"}) {
            FichaDePrueba semana(base, semanas);
            semana.Pon("CONDUCTOR", conductor);
            semana.Pon("ID", suya);
            QVERIFY(semana.Agregar(0));
        }
    const auto horas = [&] {
        QStringList todas;
        for (unsigned int n = 1; n <= 4; ++n) {
            FichaDePrueba semana(base, semanas);
            semana.Leer(n);
            todas += semana.Texto("HORAS");
        }
        return todas.join(' ');
    };
    FichaDePrueba dia(base, dias);
    // The clearing of dependent links is on, and a change of driver touches the parent of SEMANA.
    // The week has to survive it, or be calculated again, or the hours would reach no week.
    dia.SetLimpiaMaestrosDependientes(true);
    dia.InitContenidos();
    dia.Pon("HORAS", "8");
    dia.Pon("CONDUCTOR", "1");
    QVERIFY(dia.Agregar(0));
    QCOMPARE(horas(), QStringLiteral("8 0 0 0"));
    QVERIFY(dia.Leer(1));
    // The same week number under the other driver is record 3, so the 8 hours go from the first
    // total to the third.
    dia.Pon("CONDUCTOR", "2");
    QVERIFY(dia.Modificar(0));
    QCOMPARE(horas(), QStringLiteral("0 0 8 0"));
    // 2026-01-05 is a Monday and opens week 2, so SEMANA becomes 202602 and the hours go on to the
    // fourth total.
    dia.Pon("FECHA", "2026-01-05");
    QVERIFY(dia.Modificar(0));
    QCOMPARE(horas(), QStringLiteral("0 0 0 8"));
}

void tst_fichas::extensionTecleada()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* personas = TablaDeFichas(caja, "PERSONAS");
    PonIndice(personas, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* socios = caja.Tabla("SOCIOS", ttExtension);
    // The code of an extension is itself the link to its master: one ID serves for both tables.
    PonEnlace(socios, "ID", personas);
    PonIndice(socios, "ID", tiClaveUnica, {"ID"});
    FichaDePrueba persona(base, personas);
    FichaDePrueba socio(base, socios);
    // From here `socio` reads its master in the caller's record. Eva is found although `persona`
    // has neither a code nor a place in the base.
    socio.InitFichaMaestroExterna(Id("ID"), &persona);
    persona.Pon("NAME", "Eva");
    QCOMPARE(socio.GetCalculador()->Calcular(ZCFormula("#ID.NAME")).GetTexto(), QStringLiteral("Eva"));
    // Neither a new start of the extension nor the check of its masters may empty or read over
    // `persona`, as that record belongs to the caller and holds what is being typed.
    socio.Init();
    socio.InitFichaMaestro(Id("ID"));
    socio.CheckAllFichasMaestros();
    QCOMPARE(persona.Texto("NAME"), QStringLiteral("Eva"));
}

void tst_fichas::extensiones()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* personas = TablaDeFichas(caja, "PERSONAS");
    PonIndice(personas, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* socios = caja.Tabla("SOCIOS", ttExtension);
    PonEnlace(socios, "ID", personas);
    PonCampo(socios, {"CUOTA", tcNumerico, 2, 0, false, "", "30"});
    PonIndice(socios, "ID", tiClaveUnica, {"ID"});
    // The way back from the person to its extension is a virtual pointer, which has no length of
    // its own.
    PonTipoEnlace(PonCampo(personas, {"EXTENSION_SOCIOS", tcPunteroVirtual, 0}), cpMaestroExtension, socios);
    const ZCIdentificadorRef ref = socios->GetFullID();

    FichaDePrueba persona(base, personas);
    QCOMPARE(persona.GetIdCampoPunteroParaTablaExtension(ref), Id("EXTENSION_SOCIOS"));
    QVERIFY(persona.GetIdCampoPunteroParaTablaExtension(personas->GetFullID()).IsEmpty());
    QCOMPARE(persona.AltaFichaExtensionParaTablaExtension(ref, 1),
             nullptr); // no code yet
    // A code is all that an extension needs: it can be stored while its person is not. Its CUOTA
    // comes from the initial contents, 30, and a second one for the same code is refused. Deleting
    // works once, and then there is nothing left to delete.
    persona.Pon("ID", "8");
    QCOMPARE(persona.GetFichaExtensionParaTablaExtension(ref), nullptr);
    ZCFicha* socio = persona.AltaFichaExtensionParaTablaExtension(ref, 1);
    QVERIFY(socio && socio->GetRegistro()->GetDir());
    QCOMPARE(persona.Texto("EXTENSION_SOCIOS.CUOTA"), QStringLiteral("30"));
    QCOMPARE(persona.AltaFichaExtensionParaTablaExtension(ref, 1), nullptr);
    QVERIFY(persona.BajaFichaExtensionParaTablaExtension(ref, 1));
    QVERIFY(!persona.BajaFichaExtensionParaTablaExtension(ref, 1));
    // One that is being filled in is not stored: there is nothing to lock or delete, and it stays.
    ZCFicha* tecleado = persona.TicarMaestroOrInitContenidosMaestro(Id("EXTENSION_SOCIOS"));
    QVERIFY(tecleado && !persona.GetLockFichaExtensionParaTablaExtension(ref, 1));
    QVERIFY(!persona.BajaFichaExtensionParaTablaExtension(ref, 1));
    QCOMPARE(persona.Texto("EXTENSION_SOCIOS.CUOTA"), QStringLiteral("30"));
    QVERIFY(persona.Agregar(1)); // 1, without the extension

    FichaDePrueba otra(base, personas);
    otra.Pon("ID", "9");
    // The extension of person 9 is stored before the person itself, and the && keeps that order.
    QVERIFY(otra.AltaFichaExtensionParaTablaExtension(ref, 1) && otra.Agregar(1));
    // Nor does what is being filled in hide the stored one of a record that is read over this one.
    tecleado->SetCampo(1, QStringLiteral("5"));
    QCOMPARE(persona.Texto("EXTENSION_SOCIOS.CUOTA"), QStringLiteral("5"));
    QVERIFY(persona.BuscaLeeKey(Id("ID"), otra.GetClaveCodigo(), clIgual));
    QCOMPARE(persona.Texto("EXTENSION_SOCIOS.CUOTA"), QStringLiteral("30"));
}

void tst_fichas::indirectos()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tarifas = TablaDeFichas(caja, "TARIFAS");
    PonCampo(tarifas, {"ZONA", tcAlfa40, 4});
    PonIndice(tarifas, "ZONAS", tiClaveUnica, {"ZONA", "ID"});
    // The text before the slash is the code and what follows is the zone; all of it goes into
    // NAME, so that a test can tell which tariff was found. The zone stands first in the index,
    // since the prefix of the key has to be the zone.
    for (const char* datos : {"1/N", "1/S", "2/S"}) {
        FichaDePrueba tarifa(base, tarifas);
        tarifa.Pon("ID", QString::fromLatin1(datos, 1));
        tarifa.Pon("ZONA", QString::fromLatin1(datos + 2));
        tarifa.Pon("NAME", QString::fromLatin1(datos));
        QVERIFY(tarifa.Agregar(0));
    }
    ZCMapObjeto* envios = TablaDeFichas(caja, "ENVIOS");
    PonCampo(envios, {"ZONA", tcAlfa256, 9});
    // The same link in two forms: one has a field of its own to hold the key, the other is virtual
    // and is worked out when it is needed. What they lead to must be the same.
    for (const EMITipoCampoPuntero enlace : {cpIndirectoReal, cpIndirectoVirtual}) {
        ZCMapObjeto* campo = enlace == cpIndirectoReal ? PonCampo(envios, {"REAL", tcAlfaLatin1, 6})
                                                       : PonCampo(envios, {"VIRTUAL", tcPunteroVirtual, 0});
        PonTipoEnlace(campo, enlace, tarifas);
        PonEnObjeto(campo, Campo_IndicePuntero, Id("ZONAS"));
        // The formulas follow the parts of the index ZONAS, first the zone and then the code, and
        // not the order of the fields.
        PonEnObjeto(campo, Campo_Resolucion, Formulas({"#ZONA", "#ID"}));
    }
    FichaDePrueba envio(base, envios);
    // ID 2 and zone "s" lead to 2/S, so a small letter finds the capital one. The links count as
    // filled in although nobody has written them.
    envio.Pon("ID", "2");
    envio.Pon("ZONA", "s");
    for (const char* ruta : {"REAL.NAME", "VIRTUAL.NAME"})
        QCOMPARE(envio.Texto(ruta), QStringLiteral("2/S"));
    QVERIFY(!envio.IsEmpty(3) && !envio.IsEmpty(4));
    // No tariff has code 9 in zone S, and the path must not fall back to the one that was found
    // before.
    envio.Pon("ID", "9");
    for (const char* ruta : {"REAL.NAME", "VIRTUAL.NAME"})
        QCOMPARE(envio.Texto(ruta), QString());
    // The beginning of a longer text is enough: that of a postal code leads to its province.
    FichaDePrueba larga(base, tarifas);
    larga.Pon("ID", "9");
    larga.Pon("ZONA", "SURSUR");
    larga.Pon("NAME", "9/SURSUR");
    QVERIFY(larga.Agregar(0));
    // The key of the tariff holds SURSUR, while the shipment says "sursur12": what does not fit in
    // the part is left out of the search.
    envio.Pon("ZONA", "sursur12");
    for (const char* ruta : {"REAL.NAME", "VIRTUAL.NAME"})
        QCOMPARE(envio.Texto(ruta), QStringLiteral("9/SURSUR"));
    envio.Pon("ZONA", "s");
    // A record that is still being filled in is the one meant as soon as its key is; an empty one never is.
    FichaDePrueba nueva(base, tarifas);
    // The zone alone is half of the key, so `nueva` is not yet the one meant. With ID 9 both parts
    // agree with those of the shipment, though the tariff is not stored.
    nueva.Pon("ZONA", "s");
    QVERIFY(!envio.EsFichaMaestroDelCampo(3, &nueva) && !envio.EsFichaMaestroDelCampo(4, &nueva));
    nueva.Pon("ID", "9");
    QVERIFY(envio.EsFichaMaestroDelCampo(3, &nueva) && envio.EsFichaMaestroDelCampo(4, &nueva));
    // With both records empty their keys would be equal as well, and yet there must be no match.
    envio.Init();
    nueva.Init();
    QVERIFY(!envio.EsFichaMaestroDelCampo(4, &nueva));
}

void tst_fichas::plurales()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaDeFichas(caja, "CLIENTES");
    PonIndice(clientes, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* facturas = caja.Tabla("FACTURAS", ttHistorico);
    PonEnlace(facturas, "CLIENTE", clientes);
    PonCampo(facturas, {"FECHA", tcFecha, 3});
    PonIndice(facturas, "CLIENTE", tiAceptaRepetidas, {"CLIENTE", "FECHA"});
    PonPlural(clientes, facturas, "CLIENTE");
    // The formula gives the position in the list of the plural, and sysListSize is its length, so
    // ULTIMA is the last invoice.
    ZCMapObjeto* ultima = PonCampo(clientes, {"ULTIMA", tcPunteroVirtual, 0, 0, false, "sysListSize"});
    PonTipoEnlace(ultima, cpSingularPorPosicion, facturas);
    PonEnObjeto(ultima, Campo_Plural, Id("FACTURAS_CLIENTE"));
    ZCMapObjeto* desde = PonCampo(clientes, {"DESDE", tcPunteroVirtual, 0});
    PonTipoEnlace(desde, cpSingularPorIndice, facturas);
    PonEnObjeto(desde, Campo_Plural, Id("FACTURAS_CLIENTE"));
    PonEnObjeto(desde, Campo_Resolucion, Formulas({"#DIA"}));
    PonCampo(clientes, {"DIA", tcFecha, 3});
    // Invoice n has day n, and n % 3 + 1 is its customer: 1, 4 and 7 belong to customer 2, and 3,
    // 6 and 9 to customer 1. So a record number below is also a day of January.
    for (int dia = 1; dia <= 9; ++dia) {
        FichaDePrueba factura(base, facturas);
        factura.SetCampo(0, QString::number(dia % 3 + 1));
        factura.SetCampo(1, ZCDato(QDate(2024, 1, dia)));
        QVERIFY(factura.Agregar(0));
    }
    FichaDePrueba cliente(base, clientes);
    cliente.Pon("ID", "2"); // the 1st, 4th and 7th
    ZCTabladir lista;
    // The list comes back through `lista`; the object that is returned belongs to the caller, who
    // deletes it here at once.
    delete cliente.CargarHistorico(Id("FACTURAS_CLIENTE"), lista, false);
    QCOMPARE(lista.GetDirs(), (QVector<quint32>{1, 4, 7}));
    QCOMPARE(cliente.TicarMaestro(Id("ULTIMA"))->GetRegistro()->GetDir(), 7u);

    // By EMIModoBuscarCampo, seen from a day that has an invoice and from one
    // that has none.
    const int esperado[][2] = {{4, 0}, {4, 7}, {4, 4}, {7, 7}, {1, 4}, {1, 1}, {7, 7}};
    // The number of the mode is the row of `esperado` and the day less 4 its column, so the rows
    // have to follow the enumeration. For mode 0, day 4 finds invoice 4 and day 5 none; in the
    // next row day 5 goes on to 7. A 0 means that no invoice is found.
    for (int modo = mbuIgual; modo <= mbuUltimo; ++modo) {
        PonEnObjeto(desde, Campo_ModoBuscar, qint8(modo));
        for (int dia = 4; dia <= 5; ++dia) {
            // A new record for each case, as the definition of DESDE has changed since the last
            // one.
            FichaDePrueba otro(base, clientes);
            otro.Pon("ID", "2");
            otro.SetCampo(4, ZCDato(QDate(2024, 1, dia)));
            const ZCFicha* factura = otro.TicarMaestro(Id("DESDE"));
            const int n = factura ? int(factura->GetRegistro()->GetDir()) : 0;
            QVERIFY2(n == esperado[modo][dia - 4], qPrintable(QStringLiteral("%1 %2: %3").arg(modo).arg(dia).arg(n)));
        }
    }
    // An invoice without a customer is not that of a new one without a code.
    FichaDePrueba suelta(base, facturas), nuevo(base, clientes);
    QVERIFY(suelta.Agregar(0));
    QVERIFY(!nuevo.TicarMaestro(Id("DESDE")));
    // Another code is that of these records once it is stored.
    FichaDePrueba otra(base, clientes);
    otra.Pon("ID", "2");
    QVERIFY(otra.Agregar(0));
    // Types the code but does not store it. The first call still finds 7, the last invoice of the
    // stored code 2; once Modificar has stored code 1, the same call finds 9.
    const auto ultimaDe = [&](const char* codigo) {
        otra.Pon("ID", codigo);
        const ZCFicha* suya = otra.TicarMaestro(Id("ULTIMA"));
        return suya ? suya->GetRegistro()->GetDir() : 0;
    };
    QCOMPARE(ultimaDe("1"), 7u);
    QVERIFY(otra.Modificar(0));
    QCOMPARE(ultimaDe("1"), 9u);
    FichaDePrueba sin(base, clientes);
    sin.Pon("ID", "9");
    QCOMPARE(sin.TicarMaestro(Id("ULTIMA")), nullptr);
    QCOMPARE(sin.TicarMaestro(Id("DESDE")), nullptr);
}

/// The last price of a supplier is not that of the one before him. What ends the search or its index may be a scale.
void tst_fichas::singularDelMismoProveedor()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* articulos = TablaDeFichas(caja, "ARTICULOS");
    PonIndice(articulos, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* proveedores = TablaDeFichas(caja, "PROVEEDORES");
    ZCMapObjeto* precios = caja.Tabla("PRECIOS", ttHistorico);
    PonEnlace(precios, "ARTICULO", articulos);
    PonEnlace(precios, "PROVEEDOR", proveedores);
    PonCampo(precios, {"DESDE", tcNumerico, 2});
    PonIndice(precios, "DESDE", tiAceptaRepetidas, {"ARTICULO", "PROVEEDOR", "DESDE"});
    PonIndice(precios, "PROVEEDOR", tiAceptaRepetidas, {"ARTICULO", "PROVEEDOR"});
    PonEnlace(precios, "SUSTITUTO", articulos);
    // The first two parts are two ways to the same price, by the article or by its substitute, and
    // DESDE follows either. So one formula is enough to reach DESDE in this index, where the index
    // DESDE needs two.
    SetNumeroClavesIndice(PonIndice(precios, "DE_AMBOS", tiMultiplesClaves, {"ARTICULO", "SUSTITUTO", "DESDE"}), 2);
    PonPlural(articulos, precios, "DE_AMBOS");
    PonPlural(articulos, precios, "DESDE");
    PonPlural(articulos, precios, "PROVEEDOR");
    ZCMapObjeto* precio = PonCampo(articulos, {"PRECIO", tcPunteroVirtual, 0});
    PonTipoEnlace(precio, cpSingularPorIndice, precios);
    // Both prices are for article 2: record 1 is from supplier 1 with 50, and record 2 from
    // supplier 3 with 20. Supplier 2 has none, which leaves a gap between them.
    for (const auto& [proveedor, desde] : {std::make_pair("1", "50"), std::make_pair("3", "20")}) {
        FichaDePrueba ficha(base, precios);
        ficha.Pon("ARTICULO", "2");
        ficha.Pon("PROVEEDOR", proveedor);
        ficha.Pon("DESDE", desde);
        QVERIFY(ficha.Agregar(0));
    }
    // `esperado` is a record number, or 0 for none. For supplier 2 and at most 90, the entry
    // before in the index is that of supplier 1, which must not be taken. In PRECIOS_PROVEEDOR the
    // supplier is the last part and works as a scale, so 2 does go down to 1. With
    // PRECIOS_DE_AMBOS the scale is DESDE: at most 60 finds 50, at most 40 finds 20, and at least
    // 40 finds 50.
    const struct
    {
        const char* plural;
        EMIModoBuscarCampo modo;
        QStringList resolucion;
        zdir esperado;
    } casos[] = {{"PRECIOS_DESDE", mbuIgualOMenor, {"3", "90"}, 2},
                 {"PRECIOS_DESDE", mbuIgualOMenor, {"2", "90"}, 0},
                 {"PRECIOS_DESDE", mbuIgualOMenor, {"3", "10"}, 0},
                 {"PRECIOS_DESDE", mbuIgualOMayor, {"1", "60"}, 0},
                 {"PRECIOS_DESDE", mbuMayor, {"1"}, 2},
                 {"PRECIOS_DESDE", mbuIgualOMayor, {"2"}, 0},
                 {"PRECIOS_PROVEEDOR", mbuIgualOMenor, {"2"}, 1},
                 {"PRECIOS_DE_AMBOS", mbuIgualOMenor, {"60"}, 1},
                 {"PRECIOS_DE_AMBOS", mbuIgualOMenor, {"40"}, 2},
                 {"PRECIOS_DE_AMBOS", mbuIgualOMayor, {"40"}, 1}};
    for (const auto& caso : casos) {
        // The same virtual field takes another index, mode and resolution for each case, so the
        // article is made anew after them.
        PonEnObjeto(precio, Campo_Plural, Id(caso.plural));
        PonEnObjeto(precio, Campo_ModoBuscar, qint8(caso.modo));
        PonEnObjeto(precio, Campo_Resolucion, Formulas(caso.resolucion));
        FichaDePrueba articulo(base, articulos);
        articulo.Pon("ID", "2");
        const ZCFicha* hallado = articulo.TicarMaestro(Id("PRECIO"));
        QVERIFY2((hallado ? hallado->GetRegistro()->GetDir() : 0) == caso.esperado,
                 qPrintable(caso.plural + caso.resolucion.join(' ')));
    }
}

/// The key holds four letters of it.
void tst_fichas::singularDeUnNombreLargo()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaDeFichas(caja, "CLIENTES");
    PonIndice(clientes, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* contactos = caja.Tabla("CONTACTOS", ttHistorico);
    PonEnlace(contactos, "CLIENTE", clientes);
    PonCampo(contactos, {"NOMBRE", tcAlfa128, 21});
    ZCMapObjeto* indice = PonIndice(contactos, "CLIENTE", tiAceptaRepetidas, {"CLIENTE"});
    // All three names begin with the same four letters, so their entries for customer 2 agree in
    // this part. The index can offer candidates, but the whole name has to decide among them.
    PonParte(indice, mpiCampoPorcion, cpiAlfa64, 3, "NOMBRE");
    PonPlural(clientes, contactos, "CLIENTE");
    ZCMapObjeto* contacto = PonCampo(clientes, {"CONTACTO", tcPunteroVirtual, 0});
    PonTipoEnlace(contacto, cpSingularPorIndice, contactos);
    PonEnObjeto(contacto, Campo_Plural, Id("CONTACTOS_CLIENTE"));
    PonEnObjeto(contacto, Campo_ModoBuscar, qint8(mbuIgual));
    for (const char* nombre : {"Marta Ruiz Sanz", "Marta Ruiz", "Marta Gil"}) {
        FichaDePrueba ficha(base, contactos);
        ficha.Pon("CLIENTE", "2");
        ficha.Pon("NOMBRE", nombre);
        QVERIFY(ficha.Agregar(0));
    }
    // "Marta Ruiz" must pass over record 1, which comes first and begins the same, and take 2.
    // Small letters find the same name. "Mart" says no more than the key holds, so the first one
    // will do, and "Ana" finds nobody.
    const QPair<const char*, zdir> casos[] = {
        {"Marta Ruiz", 2}, {"marta ruiz sanz", 1}, {"Marta Gil", 3}, {"Mart", 1}, {"Ana", 0}};
    for (const auto& [nombre, esperada] : casos) {
        // The inner quotes make the name a text constant of the formula.
        PonEnObjeto(contacto, Campo_Resolucion, Formulas({QStringLiteral("\"%1\"").arg(nombre)}));
        FichaDePrueba cliente(base, clientes);
        cliente.Pon("ID", "2");
        const ZCFicha* hallada = cliente.TicarMaestro(Id("CONTACTO"));
        QCOMPARE(hallada ? hallada->GetRegistro()->GetDir() : 0, esperada);
    }
}

void tst_fichas::unDiaTieneTodasSusHoras()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* contadores = TablaDeFichas(caja, "CONTADORES");
    PonIndice(contadores, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* lecturas = caja.Tabla("LECTURAS", ttHistorico);
    PonEnlace(lecturas, "CONTADOR", contadores);
    PonCampo(lecturas, {"CUANDO", tcTiempo, 4});
    PonIndice(lecturas, "CONTADOR", tiClaveUnica, {"CONTADOR", "CUANDO"});
    PonPlural(contadores, lecturas, "CONTADOR");
    ZCMapObjeto* lectura = PonCampo(contadores, {"LECTURA", tcPunteroVirtual, 0});
    PonTipoEnlace(lectura, cpSingularPorIndice, lecturas);
    PonEnObjeto(lectura, Campo_Plural, Id("LECTURAS_CONTADOR"));
    // The formula gives a day without an hour, while the key has a moment. So the day has to stand
    // for all its moments, from midnight up to the next one.
    PonEnObjeto(lectura, Campo_Resolucion, Formulas({"date(2024,1,31)"}));
    for (const char* cuando : {"2024-01-31T00:00", "2024-01-31T23:45", "2024-02-01T00:00"}) {
        FichaDePrueba ficha(base, lecturas);
        ficha.Pon("CONTADOR", "2");
        ficha.SetCampo(1, ZCDato(QDateTime::fromString(cuando, Qt::ISODate)));
        QVERIFY(ficha.Agregar(0));
    }
    // From the 31st on is its midnight, record 1; up to the 31st includes 23:45, record 2. After
    // the 31st is the midnight of February 1st, record 3, and not 23:45; before it there is
    // nothing, though record 1 falls on the very start of the day.
    const QPair<int, zdir> casos[] = {{mbuIgualOMayor, 1}, {mbuIgualOMenor, 2}, {mbuMayor, 3}, {mbuMenor, 0}};
    for (const auto& [modo, esperada] : casos) {
        PonEnObjeto(lectura, Campo_ModoBuscar, qint8(modo));
        FichaDePrueba contador(base, contadores);
        contador.Pon("ID", "2");
        const ZCFicha* hallada = contador.TicarMaestro(Id("LECTURA"));
        QCOMPARE(hallada ? hallada->GetRegistro()->GetDir() : 0, esperada);
    }
}

void tst_fichas::hermanos()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"GRUPO", tcNumerico, 1});
    PonCampo(tabla, {"ORDEN", tcNumerico, 1});
    PonIndice(tabla, "K", tiAceptaRepetidas, {"GRUPO", "ORDEN"});
    for (const char* id : {"ANTERIOR", "SIGUIENTE"}) {
        ZCMapObjeto* campo = PonCampo(tabla, {id, tcPunteroVirtual, 0});
        PonTipoEnlace(campo, cpHermanoContiguo, tabla);
        PonEnObjeto(campo, Campo_IndiceHermano, Id("K"));
        // The first letter of the name picks the direction. One common part means that the
        // neighbour must have the same GRUPO.
        PonEnObjeto(campo, Campo_Direccion, qint8(*id == 'S' ? dirSiguiente : dirAnterior));
        PonEnObjeto(campo, Campo_PartesComunes, quint8(1));
    }
    // The records are 0/8, 0/7, 1/6 and 1/5, so the index runs through them as 2, 1, 4, 3. Within
    // a group that is opposite to the order in which they were added.
    for (int n = 1; n <= 4; ++n) {
        FichaDePrueba ficha(base, tabla);
        ficha.SetCampo(0, QString::number(n / 3));
        ficha.SetCampo(1, QString::number(9 - n));
        QVERIFY(ficha.Agregar(0));
    }
    FichaDePrueba ficha(base, tabla);
    QVERIFY(ficha.Leer(2)); // 0/7, followed by 0/8 and then another group
    QCOMPARE(ficha.TicarMaestro(Id("SIGUIENTE"))->GetRegistro()->GetDir(), 1u);
    QCOMPARE(ficha.TicarMaestro(Id("ANTERIOR")), nullptr);
    // After 0/8 the index goes on with 1/5, which is of another group, so there is no next one.
    QVERIFY(ficha.Leer(1));
    QCOMPARE(ficha.TicarMaestro(Id("SIGUIENTE")), nullptr);

    // What reads the one before follows to another place.
    PonEnObjeto(PonCampo(tabla, {"DESDE", tcNumerico, 1}), Campo_ContenidoInicial, ZCFormula("#ORDEN-#ANTERIOR.ORDEN"));
    FichaDePrueba nueva(base, tabla);
    // The record is not stored, but its place is known from its fields: behind 0/8 it gives 20 - 8
    // = 12, and in group 1, behind 1/6, 20 - 6 = 14. GRUPO is not in the formula of DESDE, yet a
    // change of it has to reach DESDE through the link.
    nueva.Pon("ORDEN", "20");
    QCOMPARE(nueva.Texto("DESDE"), QStringLiteral("12"));
    nueva.Pon("GRUPO", "1");
    QCOMPARE(nueva.Texto("DESDE"), QStringLiteral("14"));
    // A new one comes behind those of the same place.
    nueva.Pon("ORDEN", "6");
    QCOMPARE(nueva.Texto("DESDE"), QStringLiteral("0"));

    // One that is there meets the others on its way, not itself at its old place.
    nueva.Pon("ORDEN", "9");
    QVERIFY(nueva.Agregar(0));
    nueva.Pon("ORDEN", "20");
    QCOMPARE(nueva.Texto("DESDE"), QStringLiteral("14"));

    // So it does before it has its automatic code.
    ZCMapObjeto* apuntes = caja.Tabla("CAJA");
    // The code is one that the table gives by itself, so while a line is being filled in it is
    // still empty and says nothing about the place in the index.
    PonEnObjeto(PonCampo(apuntes, {"ID", tcNumerico, 2}), Campo_GeneraClave, qint8(gclSiguiente));
    PonIndice(apuntes, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* anterior = PonCampo(apuntes, {"ANTERIOR", tcPunteroVirtual, 0});
    PonTipoEnlace(anterior, cpHermanoContiguo, apuntes);
    PonEnObjeto(anterior, Campo_IndiceHermano, Id("ID"));
    PonCampo(apuntes, {"IMPORTE", tcNumerico, 2});
    PonEnObjeto(PonCampo(apuntes, {"SALDO", tcNumerico, 2}), Campo_ContenidoInicial,
                ZCFormula("#ANTERIOR.SALDO+#IMPORTE"));
    // The first line has none before it: 0 + 100. The second has no code yet when its balance is
    // read, and must still stand behind the first: 100 + 20 = 120. The code is typed just before
    // storing.
    for (const auto& [importe, saldo] : {std::make_pair("100", "100"), std::make_pair("20", "120")}) {
        FichaDePrueba apunte(base, apuntes);
        apunte.Pon("IMPORTE", importe);
        QCOMPARE(apunte.Texto("SALDO"), QString(saldo));
        apunte.Pon("ID", importe == QLatin1String("100") ? "1" : "2");
        QVERIFY(apunte.Agregar(0));
    }
}

/// A balance reads that of the line before, and so on.
void tst_fichas::saldosDeMuchas()
{
    const struct
    {
        const char *saldo, *esperado; // of lines 199 and 450, and of a new one
        const char* error = nullptr;
    } casos[] = {
        {"#ANTERIOR.SALDO+#IMPORTE", "199 450 451"},
        {"#ANTES+#IMPORTE", "199 450 451"},
        {"if(#ANTERIOR.SALDO<0,0,#ANTERIOR.SALDO)+#IMPORTE", "199 450 451"},
        {"/*JAVASCRIPT*/theRegister.fieldToInt('ANTERIOR.SALDO')+theRegister.fieldToInt('IMPORTE')", "199 450 451"},
        {"if(#ID=3,#NADA,#ANTERIOR.SALDO+#IMPORTE)", "0 0 0", "NADA"},
        {"#SALDO+#ANTERIOR.SALDO", "0 0 0", "anidadas"}};
    for (const auto& caso : casos) {
        CajaDePrueba caja;
        BaseDePrueba base;
        ZCMapObjeto* apuntes = caja.Tabla("CAJA");
        PonCampo(apuntes, {"ID", tcNumerico, 2});
        PonIndice(apuntes, "ID", tiClaveUnica, {"ID"});
        ZCMapObjeto* anterior = PonCampo(apuntes, {"ANTERIOR", tcPunteroVirtual, 0});
        PonTipoEnlace(anterior, cpHermanoContiguo, apuntes);
        PonEnObjeto(anterior, Campo_IndiceHermano, Id("ID"));
        PonCampo(apuntes, {"IMPORTE", tcNumerico, 2});
        PonCampo(apuntes, {"SALDO", tcFormulaNumerica, 0, 0, false, caso.saldo});
        PonCampo(apuntes, {"ANTES", tcFormulaNumerica, 0, 0, false, "#ANTERIOR.SALDO"});
        FichaDePrueba apunte(base, apuntes);
        QStringList saldos;
        for (int n = 1; n <= 451; ++n) {
            apunte.Init();
            apunte.Pon("ID", QString::number(n));
            apunte.Pon("IMPORTE", "1");
            if (n <= 450)
                QVERIFY(apunte.Agregar(0));
            if (n == 199 || n >= 450)
                saldos += apunte.Texto("SALDO");
        }
        QCOMPARE(saldos.join(' '), QString(caso.esperado));
        // Taken before the second part reads on, so that the message is that of the long chain.
        const QString error = apunte.GetCalculador()->GetUltimoError();
        // What several readings share ends when somebody writes between them.
        Calculados deVarias;
        // While this is in force, the readings of the thread share `deVarias`. It is declared
        // after it and so ends first: the former pointer is back before the object that it pointed
        // to goes away.
        const QScopedValueRollback<Calculados*> juntas(Calculados::delHilo, &deVarias);
        saldos.clear();
        for (const char* importe : {"1", "5"}) {
            QVERIFY(apunte.Leer(1));
            apunte.Pon("IMPORTE", importe);
            QVERIFY(apunte.Modificar(0) && apunte.Leer(9));
            saldos += apunte.Texto("SALDO");
        }
        QCOMPARE(saldos.join(' '), QString(caso.error ? "0 0" : "9 13"));
        QVERIFY2(caso.error ? error.contains(caso.error) : error.isEmpty(), qPrintable(error));
    }
}

void tst_fichas::textosParaPersonas()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"FECHA", tcFecha, 3});
    PonCampo(tabla, {"TIEMPO", tcTiempo, 4});
    PonCampo(tabla, {"N", tcNumerico, 2, 1});
    FichaDePrueba ficha(base, tabla);
    // Appends an empty text and has the record fill it in place, for the three fields in turn.
    const auto textos = [&ficha] {
        QStringList textos;
        for (int i = 0; i < 3; ++i) {
            textos.append(QString());
            ficha.GetCampo_DefaultLocaleFormat(i, textos.last());
        }
        return textos;
    };
    // An empty date and an empty moment are blank, but a number shows its 0 with the decimal that
    // the field has.
    QCOMPARE(textos(), (QStringList{"", "", "0.0"}));
    // The text starts with something in it, so that the test can tell one that was emptied from
    // one that was left alone.
    QString hora("?");
    ficha.GetCampo(1, hora, QStringLiteral("HH:mm"));
    QCOMPARE(hora, QString()); // and not one of 1970
    const QDateTime momento(QDate(2024, 3, 15), QTime(13, 45));
    ficha.SetCampo(0, ZCDato(momento.date()));
    ficha.SetCampo(1, momento);
    ficha.SetCampo(2, ZCDato(ZCDecimal("2.5")));
    // What is expected of date and moment comes from the locale in force, so it does not depend on
    // the machine; the number is expected with a point whatever the locale.
    const QLocale aqui;
    QCOMPARE(textos(), (QStringList{aqui.toString(momento.date(), QLocale::ShortFormat),
                                    aqui.toString(momento, QLocale::ShortFormat), "2.5"}));
}

void tst_fichas::camposObjeto()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaDeFichas(caja, "T");
    PonEnObjeto(PonCampo(tabla, {"NOTAS", tcObjeto, 8}), Campo_Objeto, qint8(coTexto));
    PonEnObjeto(PonCampo(tabla, {"FOTO", tcObjeto, 8}), Campo_Objeto, qint8(coDibujo));
    PonEnObjeto(PonCampo(tabla, {"COPIA", tcObjeto, 8, 0, false, "", "#FOTO"}), Campo_Objeto, qint8(coDibujo));
    FichaDePrueba ficha(base, tabla);
    QImage imagen(3, 2, QImage::Format_RGB32);
    imagen.fill(Qt::blue);
    ficha.Pon("ID", "1");
    ficha.Pon("NOTAS", "hola");
    // FOTO is field 3, and COPIA has it as its initial contents: setting the picture has to carry
    // its bytes over, and not just the text of the field.
    ficha.SetCampo(3, imagen);
    const auto contenido = [&ficha](const char* campo) {
        return ficha.GetRegistro()->GetCampoObjeto(Id(campo))->GetContenido().GetBytes();
    };
    QVERIFY(!contenido("FOTO").isEmpty());
    QCOMPARE(contenido("COPIA"), contenido("FOTO")); // as it is stored: a picture loses nothing on its way
    QVERIFY(ficha.Agregar(0));
    // Read from the register, the field of a picture gives its kind as a text, and not the
    // picture.
    QString clave;
    ficha.GetRegistro()->GetCampo(3, clave);
    QCOMPARE(clave, QStringLiteral("JPG"));

    FichaDePrueba otra(base, tabla);
    QVERIFY(otra.Leer(1));
    // Takes the contents out of the register in memory. The next reading brings them back from the
    // base, and that must not count as a change.
    otra.GetRegistro()->EliminarCampoObjeto(Id("NOTAS"));
    QCOMPARE(otra.Texto("NOTAS"), QStringLiteral("hola"));
    QVERIFY(!otra.HaCambiado(2));
    // Contents that a modification does not bring stay; an empty text takes them
    // away.
    otra.GetRegistro()->EliminarCampoObjeto(Id("NOTAS"));
    // Both contents are out of memory when the record is stored with another name. Modificar must
    // take that as "not touched", and not as "empty", or the note and the picture would be lost.
    otra.GetRegistro()->EliminarCampoObjeto(Id("FOTO"));
    otra.Pon("NAME", "x");
    QVERIFY(otra.Modificar(0) && otra.Leer(1));
    QCOMPARE(otra.Texto("NOTAS"), QStringLiteral("hola"));
    QCOMPARE(otra.GetRegistro()->GetCampoObjeto(Id("FOTO"))->GetImage().size(), imagen.size());
    // An emptied text, on the other hand, is a change: after storing and reading it is gone, and
    // the picture is still there.
    otra.Pon("NOTAS", "");
    QVERIFY(otra.Modificar(0) && otra.Leer(1));
    QVERIFY(otra.IsEmpty(2) && otra.GetRegistro()->IsEmpty(2) && !otra.IsEmpty(3));
    otra.Pon("FOTO", "x");
    QVERIFY(!otra.IsEmpty(3));
    // Emptying leaves the field blank and marked as changed, which is what tells it from contents
    // that are merely not loaded.
    otra.Pon("FOTO", "");
    QVERIFY(otra.IsEmpty(3) && otra.HaCambiado(3));
}

void tst_fichas::indicesComplejos()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* articulos = TablaDeFichas(caja, "ARTICULOS");
    PonIndice(articulos, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* lineas = caja.Tabla("LINEAS", ttHistorico);
    PonEnlace(lineas, "ARTICULO", articulos);
    PonCampo(lineas, {"CANT", tcNumerico, 1});
    // The articles by their name and what was sold of them.
    auto indice = static_cast<ZCMapObjDeTabla*>(caja.GetCaja()->NewObjeto(moIndiceComplejo));
    indice->SetIdTabla(lineas->GetFullID());
    PonEnObjeto(indice, IndiceComplejo_TablaParaBusquedas, articulos->GetFullID());
    PonEnObjeto(indice, IndiceComplejo_TipoIndice, qint8(tiAceptaRepetidas));
    // The entries are made from lines but lead to articles: this formula says which article a line
    // stands for.
    PonEnObjeto(indice, IndiceComplejo_ResolucionDir, ZCFormula("#ARTICULO"));
    for (const char* campo : {"#ARTICULO.NAME", "#CANT"}) {
        ZCMapObjeto* parte = indice->NewObjeto(moParteIndiceComplejo);
        PonEnObjeto(parte, ParteIndiceComplejo_Campo, ZCFormula(campo));
        // The name goes in with a part of length 2 and the quantity whole. The second letter of
        // the formula tells them apart, and the check of the first keeps an empty one from being
        // read past its end.
        PonEnObjeto(parte, ParteIndiceComplejo_Modo,
                    qint8(*campo && campo[1] == 'A' ? mpiCampoPorcion : mpiCampoCompleto));
        PonEnObjeto(parte, ParteIndiceComplejo_Longitud, quint16(2));
    }
    FichaDePrueba articulo(base, articulos);
    articulo.Pon("ID", "4");
    articulo.Pon("NAME", "--x");
    QVERIFY(articulo.Agregar(0));

    const auto diseno = std::make_shared<const ZCDisenoIndice>(ZCDisenoIndice::DeComplejo(indice));
    QCOMPARE(diseno->longitud, 11);
    ZCIndiceMemoria entradas;
    FichaDePrueba linea(base, lineas);
    for (const char* articulo : {"4", "", "4"}) {
        linea.Init();
        linea.Pon("ARTICULO", articulo);
        linea.Pon("CANT", "9");
        QVERIFY(linea.Agregar(0));
        ZCKeydirArray claves;
        CalculaClaves(*diseno, linea, claves);
        QCOMPARE(claves.count(), *articulo ? 1u : 0u); // without an article there is nothing to be found
        if (!claves.count())
            continue;
        QCOMPARE(Hex(claves.GetClave(0)).left(14), QByteArray("0101"
                                                              "09"
                                                              "00000001"));
        QCOMPARE(claves.GetDir(0), 1u);
        // Both insertions have to succeed, although the two lines agree in name, quantity and
        // article.
        QVERIFY(entradas.Inserta(claves.GetClave(0), claves.GetDir(0)));
    }
    ZCTabladir lista;
    QByteArray clave;
    // The buffer has the full 2 bytes of the part, but what was typed is a single character, so
    // the search takes its first byte as the beginning of the name and finds "--x".
    QCOMPARE(CalcularBufferClaveIC(indice, {QStringLiteral("-")}, clave, modoBusParte), 2);
    QVERIFY(ZCBuscadorIndice(diseno, &entradas).BusTdParte(clave.left(1), lista));
    QCOMPARE(lista.GetDirs(), QVector<quint32>{1}); // once, although two lines lead to it
}

// Runs with a QCoreApplication, without a window system; QImage needs none. The include that
// follows is needed because the class with Q_OBJECT is declared in this source and not in a
// header.
QTEST_GUILESS_MAIN(tst_fichas)
#include "tst_fichas.moc"
