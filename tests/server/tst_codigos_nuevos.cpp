/*
 * Runs a real server with a small solution of linked tables, changes codes and plates through two
 * sessions, and compares the stored totals and links with what the records add up to. The helpers
 * at the end describe the tables once, and initTestCase installs them before the first test. The
 * tests share that one server: what they commit stays for those that follow, and what must not
 * stay is undone with its transaction. Compara is the judge of the vehicles and what hangs on
 * them: it works out names and sums afresh from the records and returns the first difference as
 * text, or nothing.
 */
#include "SolucionDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Indice.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/values/Semillas.h"

#include <QRandomGenerator>
#include <QTest>

using namespace ErrorZatp;

/// Vehicles have repairs and drivers, repairs have lines, a trip names one of each, and a fine the plate. Whatever gets
/// another code or plate, all that is its own stays so, and each total is the sum of what names the record.
class tst_codigos_nuevos : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        // This has to be the first table. Tabla gives whatever is made while vehiculos is set a
        // parent table of data, namely vehiculos, and leaves it out just for the one made while
        // the pointer is still null.
        vehiculos = Tabla("VEHICULOS", ttMaestro);
        PonIndice(vehiculos, "ID", tiClaveUnica, {"ID"});
        PonCampo(vehiculos, {"PLACA", tcAlfa40, 4});
        PonIndice(vehiculos, "PLACA", tiClaveUnica, {"PLACA"});
        partes = Submaestro("PARTES");
        conductores = Submaestro("CONDUCTORES");
        lineas = Detalle("LINEAS", {{"PARTE", partes}}); // before what they belong to
        viajes = Detalle("VIAJES", {{"CONDUCTOR", conductores}, {"PARTE", partes}});
        PonEnlace(viajes, "REMOLCADO", vehiculos);
        // The condition keeps trips that tow nothing out of this index; otherwise they would share
        // the empty key there.
        PonPropiedad(PonIndice(viajes, "REMOLCADO", tiAceptaRepetidas, {"REMOLCADO"}), Indice_CondicionParaIndexar,
                     ZCFormula("#REMOLCADO!\"\""));
        PonPlural(vehiculos, viajes, "REMOLCADO");
        Suma(viajes, "REMOLCADO");
        // One trip may stand in this index twice, under the vehicle that drives and under the one
        // that is towed, so a new code for a vehicle has to reach both keys.
        SetNumeroClavesIndice(PonIndice(viajes, "LOS_DOS", tiMultiplesClaves, {"VEHICULO", "REMOLCADO"}), 2);
        multas = Tabla("MULTAS", ttMaestro);
        PonIndice(multas, "ID", tiClaveUnica, {"ID"});
        PonCampo(multas, {"PLACA", tcAlfa40, 4});
        // This link is no code of a vehicle but leads to it through the index PLACA. A fine
        // therefore belongs to whichever vehicle has its plate at the moment: a new code leaves
        // the fines where they are, and a new plate takes the vehicle away from some and brings it
        // others.
        ZCMapObjeto* enlace = PonCampo(multas, {"VEHICULO", tcAlfaLatin1, 4});
        PonPropiedad(enlace, Campo_TipoEnlace, qint8(cpIndirectoReal));
        PonPropiedad(enlace, Campo_TablaEnlazada, vehiculos->GetFullID());
        PonPropiedad(enlace, Campo_IndicePuntero, Id("PLACA"));
        PonPropiedad(enlace, Campo_Resolucion, QList<ZCFormula>{ZCFormula("#PLACA")});
        PonIndice(multas, "VEHICULO", tiAceptaRepetidas, {"VEHICULO"});
        Suma(multas, "VEHICULO");
        socios = Tabla("SOCIOS", ttMaestro);
        PonCampo(socios, {"ACTIVO", tcBooleano, 1});
        // A member who is not active has no key in the only index of codes, though the record is
        // still there. loQueYaEstabaContado uses this to take a record out of the index and put it
        // back.
        PonPropiedad(PonIndice(socios, "ID", tiClaveUnica, {"ID"}), Indice_CondicionParaIndexar, ZCFormula("#ACTIVO"));
        pagos = Tabla("PAGOS", ttMaestro);
        PonIndice(pagos, "ID", tiClaveUnica, {"ID"});
        PonEnlace(pagos, "SOCIO", socios);
        PonIndice(pagos, "SOCIO", tiAceptaRepetidas, {"SOCIO"});
        PonPlural(socios, pagos, "SOCIO");
        Suma(pagos, "SOCIO");
        // It is made as a table below the vehicles and then turned into an extension of the
        // repairs. So it keeps the link VEHICULO and the index by vehicle and code, while its ID
        // now names the repair that it extends.
        garantias = Submaestro("GARANTIAS");
        PonPropiedad(garantias, Tabla_Tipo, qint8(ttExtension));
        PonPropiedad(garantias, Tabla_TablaDatosPadre, partes->GetFullID());
        PonPropiedad(garantias->GetObjeto(moCampo, Id("ID")), Campo_TipoEnlace, qint8(cpMaestro));
        PonPropiedad(garantias->GetObjeto(moCampo, Id("ID")), Campo_TablaEnlazada, partes->GetFullID());
        // This walks the kinds by their numbers, so a kind outside the range from ttMaestro to
        // ttExtension gets no table here.
        for (int tipo = ttMaestro; tipo <= ttExtension; ++tipo)
            recursos.append(Recurso("RECURSOS" + QByteArray::number(tipo), EMITipoTabla(tipo)));
        QVERIFY(servidor.Arranca());
        url = servidor.GetUrl();
        const quint32 instancia = s.Instala(url);
        // Two sessions on the same data: a does the work and the reading, b is the one that gets
        // in its way.
        a = s.Conecta(url, instancia);
        b = s.Conecta(url, instancia);
        QVERIFY(!a.isEmpty() && !b.isEmpty());
    }
    void cleanupTestCase() { QVERIFY(servidor.Para()); }

    /// Whoever works on a fine meanwhile would leave the vehicle with what it gave before.
    void quienSeVaPuedeVolver()
    {
        ZCRegistro vehiculo(vehiculos), multa(multas);
        s.Pon(vehiculo, "ID", "V");
        s.Pon(vehiculo, "PLACA", "P");
        s.Pon(multa, "ID", "M");
        s.Pon(multa, "IMPORTE", "7");
        PonPlaca(multa, "P");
        RemotoRunTrnIni(url, a, "prueba", trn);
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, vehiculo), OK);
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, multa), OK);
        QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);

        // From here until the abort the vehicle is deleted but not committed, and b must neither
        // take it as gone nor as present.
        RemotoRunTrnIni(url, a, "prueba", trn);
        QCOMPARE(RemotoRunFichaLee(url, a, vehiculo), OK);
        QCOMPARE(RemotoRunFichaBaja(url, a, trn, vehiculo), OK);
        // Changes the fine in a transaction of b and returns the first error, or that of the
        // commit. The casts to int give both returns of the lambda the same type, without which it
        // would not compile.
        const auto cambia = [&] {
            unsigned int otra = 0;
            RemotoRunTrnIni(url, b, "prueba", otra);
            if (const int error = RemotoRunFichaBloqueaLee(url, b, otra, multa))
                return error;
            s.Pon(multa, "IMPORTE", "70");
            const int error = RemotoRunFichaModificacion(url, b, otra, multa);
            return error ? error : int(RemotoRunTrnFin(url, b, otra));
        };
        // The fine itself is free; what is taken is the vehicle whose total the new amount would
        // change.
        QCOMPARE(cambia(), int(errorTransaccionDeshechaPorFichaOcupada));
        QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
        QCOMPARE(cambia(), int(OK));
        // The amount has gone from 7 to 70 after the vehicle came back, so its total must be 70
        // now. A total still at 7 would show up here.
        QCOMPARE(Compara(), QString());
    }

    /// Trips may come before the vehicle and the repair that they name, by those codes or by such that they get later.
    void quienLlegaDespuesTieneSuSuma()
    {
        // Adds one record in a transaction of its own and returns the first error. The map is
        // sorted by the addresses of the field names and not as written, so the values must not
        // depend on the order in which they are set.
        const auto agrega = [&](const ZCMapObjeto* tabla, const QMap<const char*, QString>& valores) {
            ZCRegistro registro(tabla);
            for (auto valor = valores.cbegin(); valor != valores.cend(); ++valor)
                s.Pon(registro, valor.key(), *valor);
            RemotoRunTrnIni(url, a, "prueba", trn);
            const unsigned short error = RemotoRunFichaAlta(url, a, trn, registro);
            return error ? error : RemotoRunTrnFin(url, a, trn);
        };
        // The amount 99 marks the vehicles and repairs of this test, since others are in the same
        // tables. The result reads like "W=8", one for each marked record.
        const auto totales = [&](const ZCMapObjeto* tabla) {
            QStringList todos;
            for (const ZCRegistro& uno : Todos(tabla))
                if (Campo(uno, "IMPORTE") == "99")
                    todos += Campo(uno, "ID") + '=' + Campo(uno, "TOTAL");
            return todos.join(' ');
        };
        // Both trips name a repair 1, but a repair is known by vehicle and code together, so these
        // are two different repairs, and neither is there yet.
        for (const char* vehiculo : {"W", "Z"})
            QCOMPARE(agrega(viajes, {{"ID", vehiculo}, {"VEHICULO", vehiculo}, {"PARTE", "1"}, {"IMPORTE", "5"}}), OK);
        QCOMPARE(agrega(viajes, {{"ID", "R"}, {"REMOLCADO", "W"}, {"IMPORTE", "3"}}), OK);
        QCOMPARE(agrega(vehiculos, {{"ID", "W"}, {"PLACA", "W"}, {"IMPORTE", "99"}}), OK);
        QCOMPARE(agrega(partes, {{"ID", "1"}, {"VEHICULO", "W"}, {"IMPORTE", "99"}}), OK);
        // Vehicle W gets 5 from its own trip and 3 from the trip that tows it, 8 in all. Its
        // repair 1 gets just the 5, as the towing trip names no repair.
        QCOMPARE(totales(vehiculos) + ' ' + totales(partes), QString("W=8 1=5"));

        // Whose trips go with it gets those that are there, too.
        ZCRegistro vehiculo(vehiculos);
        for (const ZCRegistro& uno : Todos(vehiculos))
            vehiculo = Campo(uno, "ID") == "W" ? uno : vehiculo;
        RemotoRunTrnIni(url, a, "prueba", trn);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, vehiculo), OK);
        // The code Z is free among the vehicles, but a trip waits for it already.
        s.Pon(vehiculo, "ID", "Z");
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, vehiculo), OK);
        QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
        // The 5 and the 3 have come along from W, and the trip that waited for Z adds another 5:
        // 13. Repair 1 goes with its vehicle and so becomes the one that this trip named: 5 and 5
        // are 10.
        QCOMPARE(totales(vehiculos) + ' ' + totales(partes), QString("Z=13 1=10"));
    }

    /// A total that comes with its record, as in an import, counts what is there already. Nor does it come twice when
    /// the record is back in the index of the codes.
    void loQueYaEstabaContado()
    {
        // A record without an address is added, one with an address is locked, read and modified.
        // The values are set after the read, which would overwrite them. It takes the record by
        // value because the callers pass an element of a temporary list.
        const auto escribe = [&](ZCRegistro registro, const QMap<const char*, QString>& valores) {
            RemotoRunTrnIni(url, a, "prueba", trn);
            unsigned short error = registro.GetDir() ? RemotoRunFichaBloqueaLee(url, a, trn, registro) : OK;
            for (auto valor = valores.cbegin(); valor != valores.cend(); ++valor)
                s.Pon(registro, valor.key(), *valor);
            error = error               ? error
                    : registro.GetDir() ? RemotoRunFichaModificacion(url, a, trn, registro)
                                        : RemotoRunFichaAlta(url, a, trn, registro);
            return error ? error : RemotoRunTrnFin(url, a, trn);
        };
        QCOMPARE(escribe(ZCRegistro(pagos), {{"ID", "1"}, {"SOCIO", "1"}, {"IMPORTE", "7"}}), OK);
        // The payment of 7 was there first, and the member brings a total of 7 with it. Adding the
        // payment once more would give 14.
        QCOMPARE(escribe(ZCRegistro(socios), {{"ID", "1"}, {"ACTIVO", "1"}, {"TOTAL", "7"}}), OK);
        QCOMPARE(Campo(Todos(socios).constFirst(), "TOTAL"), QString("7"));
        // With 0 the member leaves the index of codes and with 1 it returns. To the index that
        // looks like a new code for which a payment waits, yet the 7 is in the total already.
        for (const char* activo : {"0", "1"})
            QCOMPARE(escribe(Todos(socios).constFirst(), {{"ACTIVO", activo}}), OK);
        QCOMPARE(Campo(Todos(socios).constFirst(), "TOTAL"), QString("7"));
    }

    /// From a table of each kind. One of them extends a fine, and names another.
    void quienEstaNombradoSeQueda()
    {
        // Works within the transaction of the caller and returns the address of the new record as
        // text. After an error the text is no number, so toUInt makes it 0, and the check of the
        // address further down fails.
        const auto agrega = [&](const ZCMapObjeto* tabla, const QMap<const char*, QString>& valores) {
            ZCRegistro registro(tabla);
            for (auto valor = valores.cbegin(); valor != valores.cend(); ++valor)
                s.Pon(registro, valor.key(), *valor);
            const unsigned short error = RemotoRunFichaAlta(url, a, trn, registro);
            return error ? QStringLiteral("error %1").arg(error) : QString::number(registro.GetDir());
        };
        for (const ZCMapObjeto* tabla : qAsConst(recursos)) {
            // One transaction for each kind, undone at the end of the round, so the next table
            // finds the codes V1, X and Y free again.
            RemotoRunTrnIni(url, a, "prueba", trn);
            agrega(vehiculos, {{"ID", "V1"}, {"PLACA", "V1"}});
            ZCRegistro nombrada(multas), extendida(multas), recurso(tabla);
            nombrada.SetDir(agrega(multas, {{"ID", "X"}}).toUInt());
            extendida.SetDir(agrega(multas, {{"ID", "Y"}}).toUInt());
            // The code Y matters for the extension, whose ID is the fine that it extends; for the
            // other kinds it is a code like any other. The fine X is named by the link OTRA.
            recurso.SetDir(agrega(tabla, {{"ID", "Y"}, {"VEHICULO", "V1"}, {"OTRA", "X"}}).toUInt());
            const QByteArray cual = tabla->GetIdentificador().GetID();
            QVERIFY2(recurso.GetDir() && !RemotoRunFichaBloqueaLee(url, a, trn, nombrada), cual.constData());
            // The link OTRA keeps the fine from being deleted, but not from getting another code,
            // as the next step shows.
            QCOMPARE(RemotoRunFichaBaja(url, a, trn, nombrada), errorFichaTieneHistoricos);
            s.Pon(nombrada, "ID", "Z");
            QCOMPARE(RemotoRunFichaModificacion(url, a, trn, nombrada), OK);
            QCOMPARE(RemotoRunFichaLee(url, a, recurso), OK);
            // The link has followed from X to Z. The name of the table stands on both sides so
            // that a failure tells which kind it was.
            QCOMPARE(cual + Campo(recurso, "OTRA").toLatin1(), cual + 'Z');
            if (GetTipoTabla(tabla) == ttExtension) { // it goes with what it extends, and may name that, too
                QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, recurso), OK);
                s.Pon(recurso, "OTRA", "Y");
                QCOMPARE(RemotoRunFichaModificacion(url, a, trn, recurso), OK);
                // OTRA names the fine Y now, which would keep it from being deleted if another
                // record did so. Here the one that names it is its own extension and goes with it,
                // so it must not stand in the way.
                QCOMPARE(RemotoRunFichaBaja(url, a, trn, extendida), OK);
            }
            QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
        }
    }

    /// What extends a repair may come before the vehicle, or without it; a repair may not.
    void loQueExtiendeEntraSinSuVehiculo()
    {
        for (const char* vehiculo : {"", "NO"})
            for (const ZCMapObjeto* tabla : {partes, garantias}) {
                ZCRegistro registro(tabla);
                s.Pon(registro, "ID", "1");
                s.Pon(registro, "VEHICULO", vehiculo);
                RemotoRunTrnIni(url, a, "prueba", trn);
                // For a repair, an empty vehicle is a code that is not valid and "NO" is a vehicle
                // that is not there, two different errors. The extension gets in with either.
                QCOMPARE(RemotoRunFichaAlta(url, a, trn, registro), tabla == garantias ? OK
                                                                    : *vehiculo        ? errorFichaInexistente
                                                                                       : errorCodigoNoValido);
                QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
            }
    }

    void alAzar_data() { PonSemillas(2); }

    /// Transactions of some changes, a quarter of which is undone.
    void alAzar()
    {
        QFETCH(uint, semilla);
        // Each transaction ends with a comparison that reads whole tables, so the number of them
        // decides how long the test takes.
        const int cuantas = EsPruebaLarga() ? 250 : 60;
        QRandomGenerator azar(semilla);
        QMap<int, int> hechas;
        for (int t = 0; t < cuantas; ++t) {
            RemotoRunTrnIni(url, a, "prueba", trn);
            QStringList pasos;
            for (int i = 0; i < 4; ++i) {
                // The eleven kinds of change are the cases 0 to 10 of Haz. An error is a normal
                // outcome, such as a plate that is in use or a table without records; it is kept
                // for the message, and the transaction goes on.
                const int que = int(azar.bounded(11));
                const unsigned short error = Haz(que, azar);
                pasos << QString("%1=%2").arg(que).arg(error);
                if (!error)
                    ++hechas[que];
            }
            // Of the draws 0 to 3 only 0 undoes the transaction.
            const bool confirma = azar.bounded(4);
            // A step that was refused must leave the transaction fit to be committed or undone.
            QCOMPARE(confirma ? RemotoRunTrnFin(url, a, trn) : RemotoRunTrnAbort(url, a, trn), OK);
            const QString mal = Compara();
            QVERIFY2(
                mal.isEmpty(),
                qPrintable(
                    QString("%1 (%2%3): %4").arg(t).arg(pasos.join(' '), QString(confirma ? "" : ", undone"), mal)));
        }
        // One of the eleven kinds may have failed every time. Without this check the test would
        // also pass if nearly everything were refused. Changes that were undone later count, too.
        QVERIFY(hechas.size() >= 10); // the first seeds leave no room for more vehicles
    }

private:
    // Gives every table the same four fields. The updates read IMPORTE and add it to TOTAL in
    // another record, and Compara tells records apart by NAME.
    ZCMapObjeto* Tabla(const char* id, EMITipoTabla tipo)
    {
        ZCMapObjeto* tabla = s.GetCajaDatos()->NewObjeto(moTabla);
        tabla->SetIdentificadorOnly(Id(id), true);
        PonPropiedad(tabla, Tabla_Tipo, qint8(tipo));
        if (vehiculos)
            PonPropiedad(tabla, Tabla_TablaDatosPadre, vehiculos->GetFullID());
        PonCampo(tabla, {"ID", tcAlfa40, 4});
        PonCampo(tabla, {"NAME", tcAlfaLatin1, 10});
        PonCampo(tabla, {"IMPORTE", tcNumerico, 4});
        PonCampo(tabla, {"TOTAL", tcNumerico, 6});
        return tabla;
    }
    ZCMapObjeto* Submaestro(const char* id)
    {
        ZCMapObjeto* tabla = Tabla(id, ttSubMaestro);
        PonEnlace(tabla, "VEHICULO", vehiculos);
        // With VEHICULO as the parent of ID, a code is unique within its vehicle and not in the
        // whole table: repair 1 of W and repair 1 of Z are two records. The index begins with the
        // vehicle for the same reason.
        PonPropiedad(tabla->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("VEHICULO"));
        PonIndice(tabla, "ID", tiClaveUnica, {"VEHICULO", "ID"});
        PonPlural(vehiculos, tabla, "ID");
        return tabla;
    }
    // Whatever the kind, the table ends up with ID, VEHICULO and OTRA, so the test can fill them
    // all alike. Submaestro brings VEHICULO as a link and the index of codes; the others get a
    // plain field and an index of their own.
    ZCMapObjeto* Recurso(const QByteArray& id, EMITipoTabla tipo)
    {
        ZCMapObjeto* tabla = tipo == ttSubMaestro ? Submaestro(id.constData()) : Tabla(id.constData(), tipo);
        if (tipo == ttExtension) {
            PonPropiedad(tabla, Tabla_TablaDatosPadre, multas->GetFullID());
            PonPropiedad(tabla->GetObjeto(moCampo, Id("ID")), Campo_TipoEnlace, qint8(cpMaestro));
            PonPropiedad(tabla->GetObjeto(moCampo, Id("ID")), Campo_TablaEnlazada, multas->GetFullID());
        }
        if (tipo != ttSubMaestro) {
            PonCampo(tabla, {"VEHICULO", tcAlfa40, 4});
            PonIndice(tabla, "ID", tiClaveUnica, {"ID"});
        }
        PonEnlace(tabla, "OTRA", multas);
        PonIndice(tabla, "OTRA", tiAceptaRepetidas, {"OTRA"});
        return tabla;
    }
    /// It says by name whose it is.
    ZCMapObjeto* Detalle(const char* id, const QVector<QPair<const char*, ZCMapObjeto*>>& enlaces)
    {
        ZCMapObjeto* tabla = Tabla(id, ttMaestro);
        PonIndice(tabla, "ID", tiClaveUnica, {"ID"});
        PonEnlace(tabla, "VEHICULO", vehiculos);
        PonIndice(tabla, "VEHICULO", tiAceptaRepetidas, {"VEHICULO"});
        PonPlural(vehiculos, tabla, "VEHICULO");
        Suma(tabla, "VEHICULO");
        for (const auto& [enlace, maestra] : enlaces) {
            // The link is read together with VEHICULO, as the code of a repair or driver says
            // nothing without its vehicle. That is why the index below begins with it, too.
            PonEnlace(tabla, enlace, maestra, "VEHICULO");
            // Keeps the NAME that the linked record had when the detail was made. A code may
            // change later and NAME does not, so Compara can tell whether the link still leads to
            // the same record.
            PonCampo(tabla, {maestra == partes ? "SU_PARTE" : "SU_CONDUCTOR", tcAlfaLatin1, 10});
            PonIndice(tabla, enlace, tiAceptaRepetidas, {"VEHICULO", enlace});
            PonPlural(maestra, tabla, enlace);
            Suma(tabla, enlace);
        }
        return tabla;
    }
    // Tells the server to add IMPORTE of each record to TOTAL of the record that the link names.
    // The tests never write these totals, except for the one that comes with its member.
    static void Suma(ZCMapObjeto* tabla, const char* enlace)
    {
        ZCMapObjeto* actualizacion = tabla->NewObjeto(moActualizacion);
        SetCampoEnlazadoActualizacion(actualizacion, Id(enlace));
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        SetIDCampoComponenteActualizacion(componente, Id("TOTAL"));
        SetFormulaValorComponenteActualizacion(componente, ZCFormula(QStringLiteral("#IMPORTE")));
    }

    QVector<ZCRegistro> Todos(const ZCMapObjeto* tabla)
    {
        ZCTabladir lista;
        QVector<ZCRegistro> todos;
        ZCRegistro uno(tabla);
        RemotoRunBuscaAll(url, a, tabla->GetIdentificador(), lista);
        RemotoRunFichaMultiLee(url, a, lista, uno, [&] { todos.append(uno); });
        return todos;
    }
    static QString Campo(const ZCRegistro& registro, const char* id) { return SolucionDePrueba::Campo(registro, id); }

    /// One of a table, or none.
    bool Elige(const ZCMapObjeto* tabla, QRandomGenerator& azar, ZCRegistro& elegido)
    {
        // Leaves the record as it was when the table is empty, and draws no number then.
        const QVector<ZCRegistro> todos = Todos(tabla);
        if (!todos.isEmpty())
            elegido = todos.at(int(azar.bounded(quint32(todos.size()))));
        return !todos.isEmpty();
    }
    unsigned short Cambia(const ZCMapObjeto* tabla, QRandomGenerator& azar, const char* campo, const QString& valor)
    {
        ZCRegistro registro(tabla);
        if (!Elige(tabla, azar, registro))
            return errorFichaInexistente;
        // The list was read without locks, so the record is locked and read again in the
        // transaction before the field is changed.
        if (const unsigned short error = RemotoRunFichaBloqueaLee(url, a, trn, registro))
            return error;
        s.Pon(registro, campo, valor);
        return RemotoRunFichaModificacion(url, a, trn, registro);
    }
    // The link holds the key of the index PLACA, so it gets the very bytes of the field PLACA and
    // not its text. The two must be set together, or the fine would show one plate and belong to
    // another.
    static void PonPlaca(ZCRegistro& multa, const QString& placa)
    {
        SolucionDePrueba::Pon(multa, "PLACA", placa);
        QByteArray clave;
        multa.GetCampoBuffer(multa.GetDiseno().PosicionCampo(Id("PLACA")), clave);
        multa.SetCampoFromBuffer(multa.GetDiseno().PosicionCampo(Id("VEHICULO")), clave);
    }
    unsigned short Haz(int que, QRandomGenerator& azar)
    {
        // The counter runs on through all seeds, so a name made here is not given twice, and NAME
        // identifies the record whatever becomes of its code.
        const QString nombre = QString::number(++ultimo);
        // With just 40 plates, from M0 to M39, vehicles and fines often meet, and a plate that
        // another vehicle has is tried now and then.
        const QString placa = "M" + QString::number(azar.bounded(40));
        const auto nuevo = [&](const ZCMapObjeto* tabla) {
            ZCRegistro registro(tabla);
            s.Pon(registro, "ID", nombre);
            s.Pon(registro, "NAME", nombre);
            s.Pon(registro, "IMPORTE", QString::number(1 + azar.bounded(9)));
            return registro;
        };
        ZCRegistro vehiculo(vehiculos), parte(partes), conductor(conductores);
        switch (que) {
        case 0: {
            if (Todos(vehiculos).size() > 12) // or there would be no plate left
                return errorOperacion;
            ZCRegistro registro = nuevo(vehiculos);
            s.Pon(registro, "PLACA", placa);
            return RemotoRunFichaAlta(url, a, trn, registro);
        }
        case 1:
        case 2: {
            ZCRegistro registro = nuevo(que == 1 ? partes : conductores);
            if (!Elige(vehiculos, azar, vehiculo))
                return errorFichaInexistente;
            s.Pon(registro, "VEHICULO", Campo(vehiculo, "ID"));
            return RemotoRunFichaAlta(url, a, trn, registro);
        }
        case 3:
        case 4: {
            ZCRegistro registro = nuevo(que == 3 ? lineas : viajes);
            if (!Elige(partes, azar, parte))
                return errorFichaInexistente;
            // The vehicle is taken from the repair, so that the two fit together.
            s.Pon(registro, "VEHICULO", Campo(parte, "VEHICULO"));
            s.Pon(registro, "PARTE", Campo(parte, "ID"));
            s.Pon(registro, "SU_PARTE", Campo(parte, "NAME"));
            // For a trip the last driver found of the same vehicle is taken, and none if it has no
            // driver. A line gets an empty list here and therefore no driver.
            for (const ZCRegistro& uno : que == 4 ? Todos(conductores) : QVector<ZCRegistro>())
                if (Campo(uno, "VEHICULO") == Campo(parte, "VEHICULO")) {
                    s.Pon(registro, "CONDUCTOR", Campo(uno, "ID"));
                    s.Pon(registro, "SU_CONDUCTOR", Campo(uno, "NAME"));
                }
            return RemotoRunFichaAlta(url, a, trn, registro);
        }
        case 5: {
            ZCRegistro multa = nuevo(multas);
            PonPlaca(multa, placa);
            return RemotoRunFichaAlta(url, a, trn, multa);
        }
        case 6: return Cambia(vehiculos, azar, "ID", nombre);
        case 7: return Cambia(azar.bounded(2) ? partes : conductores, azar, "ID", nombre);
        case 8: return Cambia(vehiculos, azar, "PLACA", placa);
        case 9:
            return Cambia(QVector<ZCMapObjeto*>{lineas, viajes, multas}.at(int(azar.bounded(3))), azar, "IMPORTE",
                          QString::number(azar.bounded(90)));
        default: {
            // Masters are among them, too: deleting one that others still name may be refused, and
            // then that error is the outcome of the step.
            const ZCMapObjeto* tabla =
                QVector<ZCMapObjeto*>{lineas, viajes, multas, partes, vehiculos}.at(int(azar.bounded(5)));
            ZCRegistro registro(tabla);
            return Elige(tabla, azar, registro) ? RemotoRunFichaBaja(url, a, trn, registro)
                                                : quint16(errorFichaInexistente);
        }
        }
    }

    /// What belongs to somebody else, or is no sum.
    QString Compara()
    {
        QMap<QString, qint64> totales;
        QMap<QString, QString> nombres;
        QVector<QPair<QString, ZCRegistro>> maestros;
        for (const ZCMapObjeto* tabla : {vehiculos, partes, conductores})
            for (const ZCRegistro& uno : Todos(tabla)) {
                const QString vehiculo = tabla == vehiculos ? Campo(uno, "ID") : Campo(uno, "VEHICULO");
                // A vehicle is known by its code alone. For the others the table and the vehicle
                // go before the code, as a repair and a driver of one vehicle may have the same
                // code.
                const QString clave = tabla == vehiculos
                                          ? vehiculo
                                          : tabla->GetIdentificador().GetTexto() + vehiculo + '/' + Campo(uno, "ID");
                nombres[clave] = Campo(uno, "NAME");
                maestros.append({clave, uno});
            }
        for (const ZCMapObjeto* tabla : {lineas, viajes})
            for (const ZCRegistro& uno : Todos(tabla)) {
                const QString vehiculo = Campo(uno, "VEHICULO");
                // Sums are also gathered under codes that no master has, as those of trips that
                // wait for a vehicle. They do no harm, since only the keys of the masters are
                // looked up at the end.
                totales[vehiculo] += Campo(uno, "IMPORTE").toInt();
                if (tabla == viajes && !Campo(uno, "REMOLCADO").isEmpty())
                    totales[Campo(uno, "REMOLCADO")] += Campo(uno, "IMPORTE").toInt();
                for (const auto& [enlace, nombre, maestra] :
                     {std::tuple{"PARTE", "SU_PARTE", partes}, std::tuple{"CONDUCTOR", "SU_CONDUCTOR", conductores}}) {
                    if (Campo(uno, enlace).isEmpty())
                        continue;
                    const QString clave = maestra->GetIdentificador().GetTexto() + vehiculo + '/' + Campo(uno, enlace);
                    totales[clave] += Campo(uno, "IMPORTE").toInt();
                    // The name is empty if the link leads nowhere, so this finds links to a record
                    // that has gone as well as links to a wrong one.
                    if (nombres.value(clave) != Campo(uno, nombre))
                        return QString("%1 is %2, not %3").arg(clave, nombres.value(clave), Campo(uno, nombre));
                }
            }
        // Fines are matched by the text of the plates and not by their link, so a wrong link shows
        // as a wrong total.
        for (const ZCRegistro& multa : Todos(multas))
            for (const auto& [clave, uno] : qAsConst(maestros))
                if (uno.GetTabla() == vehiculos && Campo(uno, "PLACA") == Campo(multa, "PLACA"))
                    totales[clave] += Campo(multa, "IMPORTE").toInt();
        // This goes over the masters and not over the sums, so a master that nobody names must
        // have the total 0.
        for (const auto& [clave, uno] : qAsConst(maestros))
            if (Campo(uno, "TOTAL").toInt() != totales.value(clave))
                return QString("%1 has %2, not %3").arg(clave, Campo(uno, "TOTAL")).arg(totales.value(clave));
        return {};
    }

    ServidorReal servidor;
    SolucionDePrueba s;
    ZCMapObjeto *vehiculos = nullptr, *partes = nullptr, *conductores = nullptr, *lineas = nullptr, *viajes = nullptr,
                *multas = nullptr, *socios = nullptr, *pagos = nullptr, *garantias = nullptr;
    QVector<ZCMapObjeto*> recursos;
    QString url, a, b;
    // The transaction of session a, set anew by each RemotoRunTrnIni. Haz and Cambia work in it,
    // so the caller must have begun one.
    unsigned int trn = 0;
    int ultimo = 0;
};

// The class with Q_OBJECT is defined in a source file, so what moc makes of it has to be included
// after the class.
QTEST_GUILESS_MAIN(tst_codigos_nuevos)
#include "tst_codigos_nuevos.moc"
