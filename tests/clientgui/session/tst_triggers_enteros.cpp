#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/values/FraseErrorZatp.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/BancoRibera.h"

#include <QtTest>

/// A change is stored with all that its triggers want, or not at all, and people read which record did not take it. For
/// each ticket a trigger writes something else: the legs of its trip, or the ports at which it calls.
class tst_triggers_enteros : public QObject, private BancoRibera
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void loQueRehusaOtraFicha_data();
    void loQueRehusaOtraFicha();

private:
    enum EQue { Anade, AnadeConBloque, AnadeRepetida, AnadeSinCodigo, Cambia, Quita, QuitaUsada, NumeroDeCosas };

    /// A set of tables, on the server or in the client's memory; what they are called begins with the letter.
    static void PonTablas(ZCMapCaja* datos, char letra);
    static std::vector<Paso> Pasos(int que, char letra);
    /// Instructions keep no copy of their parameters.
    static const char* Texto(const QByteArray& texto)
    {
        static QSet<QByteArray> textos;
        return textos.insert(texto)->constData();
    }
    static const char* Nombre(char letra, const char* que) { return Texto(letra + QByteArray("_") + que); }

    std::unique_ptr<ZCClientFicha> Nueva(const char* tabla, const QMap<const char*, QString>& campos) const
    {
        std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(tabla);
        for (auto i = campos.begin(); i != campos.end(); ++i)
            ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(Id(i.key())), i.value());
        return ficha;
    }
    /// All that is stored.
    QString Hay(char letra) const
    {
        QStringList nombres;
        for (const char* que : {"BILLETES", "TRAYECTOS", "PUERTOS"}) {
            const auto ficha = m_cliente->NuevaFicha(Nombre(letra, que));
            ZCTabladir todas;
            ficha->GetSucursal()->BusAll(ficha->GetIDTabla(), todas);
            for (const quint32 n : todas.GetDirs()) {
                QString nombre;
                ficha->Leer(n);
                ficha->GetRegistro()->GetCampoNombre(nombre);
                nombres << nombre;
            }
        }
        return nombres.join(' ');
    }
};

std::vector<Paso> tst_triggers_enteros::Pasos(int que, char letra)
{
    const auto alta = [&](const char* tabla, const char* campo, const char* valor, const std::vector<Paso>& bloque) {
        return std::vector<Paso>{
            {ciCrearNuevaFichaMemoria, {"nueva", Nombre(letra, tabla)}, {{ciModificarCampo, {campo, valor}, {}}}},
            {ciAltaFicha, {"nueva"}, bloque}};
    };
    const auto recorre = [&](const char* tabla, EMIComandoInstruccion comando, const std::vector<Paso>& bloque) {
        return std::vector<Paso>{{ciCargarLista, {Nombre(letra, tabla), "ID"}, {{comando, {}, bloque}}}};
    };
    const Paso lleno{ciModificarCampo, {"NAME", "\"lleno\""}, {}};
    switch (que) {
    case Anade: return alta("TRAYECTOS", "NAME", "\"lleno\"", {{ciLibre, {}, {}}});
    case AnadeConBloque: return alta("TRAYECTOS", "NAME", "\"lleno\"", {lleno});
    case AnadeRepetida: return alta("PUERTOS", "ID", "\"UNO\"", {});
    case AnadeSinCodigo: return alta("PUERTOS", "NAME", "\"nuevo\"", {});
    case Cambia: return recorre("TRAYECTOS", ciRecorrerListaLecturaEscritura, {lleno});
    case Quita: return recorre("TRAYECTOS", ciRecorrerListaEliminandoFichas, {});
    default: return recorre("PUERTOS", ciRecorrerListaEliminandoFichas, {});
    }
}

void tst_triggers_enteros::PonTablas(ZCMapCaja* datos, char letra)
{
    Tabla puertos(datos, Nombre(letra, "PUERTOS"), "Puertos", "Puerto");
    puertos.CodigoAlfabetico("Código", 3);
    puertos.Texto("NAME", "Nombre", 20);
    puertos.Indice("ID", "Código", tiClaveUnica, {"ID"});

    Tabla trayectos(datos, Nombre(letra, "TRAYECTOS"), "Trayectos", "Trayecto");
    trayectos.Codigo("Número", gclSiguiente, 4);
    trayectos.Texto("NAME", "Nombre", 20);
    trayectos.Enlace("PUERTO", "Puerto", Nombre(letra, "PUERTOS"));
    trayectos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    trayectos.Indice("PUERTO", "Puerto", tiAceptaRepetidas, {"PUERTO"});
    for (const EMITipoTrigger tipo : {trgAltaAnterior, trgModificacionAnterior})
        trayectos.Disparador(tipo, {{ciIf, {"#NAME=\"lleno\""}, Rehusa("\"No quedan plazas\"")}});
    trayectos.Disparador(trgBajaAnterior, Rehusa("\"No quedan plazas\""));

    Tabla billetes(datos, Nombre(letra, "BILLETES"), "Billetes", "Billete");
    billetes.Codigo("Número", gclSiguiente, 4);
    billetes.Texto("NAME", "Nombre", 20);
    billetes.Numero("MOMENTO", "Momento", 2);
    billetes.Numero("QUE", "Qué", 2);
    billetes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    std::vector<Paso> haz;
    for (int que = 0; que < NumeroDeCosas; ++que) {
        const char* proceso = Texto(letra + ("_HAZ" + QByteArray::number(que)));
        PonPasos(Nuevo(datos, moProceso, proceso, proceso), Pasos(que, letra));
        for (const bool llama : {false, true}) {
            haz.push_back({ciIf,
                           {Texto("#QUE=" + QByteArray::number(2 * que + llama))},
                           llama ? std::vector<Paso>{{ciEjecutarProceso, {proceso, "0"}, {}}} : Pasos(que, letra)});
        }
    }
    for (int tipo = trgAltaAnterior; tipo <= trgBajaPosterior; ++tipo) {
        billetes.Disparador(EMITipoTrigger(tipo), {{ciIf, {Texto("#MOMENTO=" + QByteArray::number(tipo + 1))}, haz}});
    }
    if (letra == 'M')
        for (const Tabla& tabla : {puertos, trayectos, billetes})
            SetResidenciaTabla(tabla.Objeto(), rtMemoria);
}

void tst_triggers_enteros::initTestCase()
{
    const QString motivo = ArrancaRibera({}, [](const Solucion& solucion) {
        for (const char letra : {'S', 'M'})
            PonTablas(solucion.datos, letra);
    });
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    for (const char letra : {'S', 'M'}) {
        QVERIFY(Nueva(Nombre(letra, "PUERTOS"), {{"ID", "UNO"}, {"NAME", "puerto"}})->Agregar(0));
        QVERIFY(Nueva(Nombre(letra, "TRAYECTOS"), {{"NAME", "trayecto"}, {"PUERTO", "UNO"}})->Agregar(0));
    }
}

void tst_triggers_enteros::loQueRehusaOtraFicha_data()
{
    QTest::addColumn<char>("letra");
    QTest::addColumn<int>("tipo");
    for (const char letra : {'S', 'M'})
        for (int tipo = trgAltaAnterior; tipo <= trgBajaPosterior; ++tipo)
            QTest::addRow("%s, %d", letra == 'S' ? "on the server" : "in memory", tipo) << letra << tipo;
}

void tst_triggers_enteros::loQueRehusaOtraFicha()
{
    QFETCH(char, letra);
    QFETCH(int, tipo);
    const bool anterior = tipo % 3 == 0;
    const QMap<int, QString> motivos{
        {Anade, "Una ficha de Trayectos: No quedan plazas"},
        {Cambia, "La ficha 1 de Trayectos: No quedan plazas"},
        {Quita, "La ficha 1 de Trayectos: No quedan plazas"},
        {anterior ? QuitaUsada : NumeroDeCosas, "La ficha UNO de Puertos: Hay otras fichas que dependen de ella."}};
    for (int que = 0; que < 2 * NumeroDeCosas; ++que) {
        const QString momento = QString::number(tipo + 1), cosa = QString::number(que);
        const auto billete =
            Nueva(Nombre(letra, "BILLETES"), {{"NAME", "billete"}, {"QUE", cosa}, {"MOMENTO", momento}});
        const int campo = billete->GetRegistro()->GetDiseno().PosicionCampo(Id("MOMENTO"));
        if (tipo >= trgModificacionAnterior && tipo < trgBajaAnterior)
            billete->SetCampo(campo, 0);
        if (tipo >= trgModificacionAnterior)
            QVERIFY(billete->Agregar(0));
        const QString antes = Hay(letra);
        bool bien = false;
        if (tipo < trgModificacionAnterior) {
            bien = billete->Agregar(0);
        } else if (tipo < trgBajaAnterior) {
            billete->SetCampo(campo, tipo + 1);
            bien = billete->Modificar(0);
        } else {
            bien = billete->Eliminar(0);
        }
        const QString motivo = motivos.value(que / 2);
        const QByteArray caso = "thing " + QByteArray::number(que);
        QVERIFY2(bien == motivo.isEmpty(), caso.constData());
        if (!bien) {
            QCOMPARE(GetFraseRechazo(billete->GetRegistro()->GetError()), motivo);
            QCOMPARE(Hay(letra), antes);
        }
        if (!bien && tipo >= trgBajaAnterior) { // it would refuse again
            billete->SetCampo(campo, 0);
            QVERIFY(billete->Modificar(0));
        }
        if (billete->GetDir() && (tipo < trgBajaAnterior || !bien))
            QVERIFY2(billete->Eliminar(0), caso.constData());
        QCOMPARE(Hay(letra), QString("trayecto puerto"));
    }
}

QTEST_MAIN(tst_triggers_enteros)
#include "tst_triggers_enteros.moc"
