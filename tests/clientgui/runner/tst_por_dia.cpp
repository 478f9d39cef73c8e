/*
 * Checks that a day finds the records whose key is a moment within it, through searches, a list
 * loaded by code, a process on the server, a search form and a locator. The setup stores 300 trips
 * and notes each in m_salidas. Cuales filters that map in plain C++, and its answer is compared
 * with the sorted record numbers that Halla or EnOrden get from the program. conUnLocalizador adds
 * trips that the map does not know, so it has to stay after the tests that compare with the map.
 */
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/kinds/Busqueda.h"
#include "core/kinds/Columna.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/Control.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Localizador.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/BancoVistas.h"

#include <QComboBox>
#include <QDialog>
#include <QLabel>
#include <QRandomGenerator>

/// Trips have a moment, and people look for them by days.
class tst_por_dia : public QObject, private BancoVistas
{
    Q_OBJECT
public slots:
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void comoQuienLasMiraTodas();
    void unProcesoDelServidor();
    void enElFormularioDeLaBusqueda();
    void conUnLocalizador_data();
    void conUnLocalizador();

private:
    using Elige = std::function<bool(const QDateTime&)>;
    static void PonViajes(const Solucion&);
    // Adds to the search a component over the index SALIDA. Limits, conditions and the way of
    // mixing are left to the caller.
    ZCMapObjeto* Componente(ZCMapObjeto* busqueda, const char* id, EMIModoComponenteBusqueda) const;
    /// The records that a search finds, in the order of their numbers.
    QVector<quint32> Halla(const ZCMapObjeto* busqueda) const;
    QVector<quint32> Cuales(const Elige&) const;

    ZCMapCaja* m_caja = nullptr;
    // What the program should find, by record number. A QMap goes through its keys in ascending
    // order, so Cuales needs no sorting.
    QMap<quint32, QDateTime> m_salidas;
    // The trips fall on twenty days from this one, the last being 9 May 2026.
    const QDate m_primero{2026, 4, 20};
};

void tst_por_dia::PonViajes(const Solucion& solucion)
{
    Tabla viajes(solucion.datos, "VIAJES", "Viajes", "Viaje");
    viajes.Codigo("Número", gclSiguiente, 4);
    viajes.Texto("NAME", "Nombre", 32);
    viajes.Simple("SALIDA", "Salida", tcTiempo);
    viajes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    // Has to accept repeated keys, as many trips leave exactly at midnight or at the last second
    // of the same day.
    viajes.Indice("SALIDA", "Salida", tiAceptaRepetidas, {"SALIDA"});
    ZCMapObjeto* proceso = Nuevo(solucion.aplicacion, moProceso, "DEL_25", "Viajes del 25");
    SetTablaDestinoProceso(proceso, Ref(solucion.aplicacion, moTabla, "VIAJES"));
    SetTipoDestinoProceso(proceso, odLista);
    // Loads the list by a date although the key is a moment, and adds each record found to the
    // output, which the test then takes.
    PonPasos(proceso, {{ciCargarLista, {"VIAJES", "SALIDA", "date(2026,4,25)"}, {{ciAddListaSalida, {}, {}}}}});
}

void tst_por_dia::initTestCase()
{
    const QString motivo = Arranca(this, &PonViajes);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // A fixed seed gives the same trips in every run, so a failure can be repeated.
    QRandomGenerator azar(17);
    for (int i = 0; i < 300; ++i) {
        // Two of the three times are the first and the last second of the day, where a wrong limit
        // would show. The third may be any second between.
        const QTime horas[] = {QTime(0, 0), QTime(23, 59, 59), QTime(0, 0).addSecs(azar.bounded(86400))};
        const QDateTime salida(m_primero.addDays(azar.bounded(20)), horas[azar.bounded(3)]);
        Ficha viaje = m_otro->Nueva("VIAJES");
        m_otro->Agrega(viaje.Pon("NAME", QString::number(i)).Pon("SALIDA", salida));
        // The record number is read only after the record has been added.
        m_salidas.insert(viaje.GetRegistro().GetDir(), salida);
    }
    m_otro->Confirma();
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    // Not needed by the searches. The locators of conUnLocalizador show their rows in it.
    ZCMapObjeto* rejilla = Nuevo(m_caja, moRejilla, "VIAJES", "Viajes", Busca(m_caja, moTabla, "VIAJES"));
    SetContenidoCuerpoColumna(Nuevo(rejilla, moColumna, "NAME", "Nombre"), Formula("#NAME"));
}

ZCMapObjeto* tst_por_dia::Componente(ZCMapObjeto* busqueda, const char* id, EMIModoComponenteBusqueda modo) const
{
    ZCMapObjeto* componente = Nuevo(busqueda, moComponenteBusqueda, id, id);
    SetIndiceComponenteBusqueda(componente, Id("SALIDA"));
    SetModoComponenteBusqueda(componente, modo);
    return componente;
}

static QVector<quint32> EnOrden(const ZCProcesador* procesador)
{
    const auto* lista = qobject_cast<const ZCProcesadorLista*>(procesador);
    // Without a list the answer is a single 0 and not an empty list, so that a search that failed
    // cannot pass for one that found nothing. This covers a null processor too, as the cast of
    // null gives null.
    QVector<quint32> dirs = lista ? lista->GetTabladir().GetDirs() : QVector<quint32>{0};
    std::sort(dirs.begin(), dirs.end());
    return dirs;
}

QVector<quint32> tst_por_dia::Halla(const ZCMapObjeto* busqueda) const
{
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), busqueda);
    bool ok = false;
    // The result is freed at the end of this method, and EnOrden has copied the numbers by then.
    const std::unique_ptr<ZCProcesador> halladas(EjecutarObjeto(busqueda, &procesador, ok, nullptr));
    return EnOrden(halladas.get());
}

QVector<quint32> tst_por_dia::Cuales(const Elige& elige) const
{
    QVector<quint32> dirs;
    for (auto i = m_salidas.cbegin(); i != m_salidas.cend(); ++i)
        if (elige(i.value()))
            dirs.append(i.key());
    return dirs;
}

void tst_por_dia::comoQuienLasMiraTodas()
{
    const ZCMapObjeto* tabla = Busca(m_caja, moTabla, "VIAJES");
    // Three searches are made once and get new limits in each round: everything up to the end of a
    // day, that day alone, and everything but that day.
    ZCMapObjeto* hasta = Nuevo(m_caja, moBusqueda, "HASTA", "", tabla);
    ZCMapObjeto* entre = Componente(hasta, "A", busEntreLimites);
    ZCMapObjeto* en = Nuevo(m_caja, moBusqueda, "EN", "", tabla);
    ZCMapObjeto* dia = Componente(en, "A", busParteIzquierda);
    // Nothing is before those that are taken away.
    ZCMapObjeto* sin = Nuevo(m_caja, moBusqueda, "SIN", "", tabla);
    // The condition is 0, so this component takes no part and the removal below is the first that
    // does. The test still expects all the other trips, as if they had been there to take the day
    // from.
    SetCondicionActivoComponenteBusqueda(Componente(sin, "A", busTodoElFichero), Formula("0"));
    ZCMapObjeto* quita = Componente(sin, "B", busParteIzquierda);
    SetMezclaComponenteBusqueda(quita, mezQuitar);

    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), hasta);
    QRandomGenerator azar(5);
    for (int i = 0; i < 200; ++i) {
        // From -1 to 20 days, that is from 19 April to 10 May. This takes in a day before the
        // first trip and one after the last, for which the search by day has to come back empty.
        const QDate fecha = m_primero.addDays(azar.bounded(22) - 1);
        // The quoted parts of the format are copied as they are, so 25 April gives the formula
        // date(2026,4,25).
        const ZCFormula formula(fecha.toString("'date('yyyy,M,d')'"));
        SetFormulasLimiteFinalComponenteBusqueda(entre, {formula});
        SetFormulasLimiteInicialComponenteBusqueda(dia, {formula});
        SetFormulasLimiteInicialComponenteBusqueda(quita, {formula});
        const auto esDelDia = [&](const QDateTime& salida) { return salida.date() == fecha; };
        // The final limit is a date, and yet the whole day counts: a trip at 23:59:59 of that day
        // has to be found.
        QCOMPARE(Halla(hasta), Cuales([&](const QDateTime& salida) { return salida.date() <= fecha; }));
        QCOMPARE(Halla(en), Cuales(esDelDia));
        QCOMPARE(Halla(sin), Cuales([&](const QDateTime& salida) { return !esDelDia(salida); }));
        // The same day given as a value from code instead of a formula must find the same trips.
        const std::unique_ptr<ZCProcesador> cargada(
            procesador.CargarLista(tabla->GetFullID(), Id("SALIDA"), {ZCDato(fecha)}));
        QCOMPARE(EnOrden(cargada.get()), Cuales(esDelDia));
        // Makers who have moved the day on themselves mean its beginning.
        SetFormulasLimiteFinalComponenteBusqueda(entre, {ZCFormula(formula.GetTexto() + "+1")});
        // With 25 April the formula gives 26 April, and the limit is its midnight. A trip at
        // 00:00:00 of the 26th is still found, and one at 00:00:01 is not.
        const QDateTime fin(fecha.addDays(1), QTime(0, 0));
        QCOMPARE(Halla(hasta), Cuales([&](const QDateTime& salida) { return salida <= fin; }));
    }
    QCOMPARE(m_mensajes, QStringList());
}

void tst_por_dia::unProcesoDelServidor()
{
    const ZCMapObjeto* proceso = Busca(m_caja, moProceso, "DEL_25");
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    QVERIFY(procesador.EjecutarProcesoPlano3(proceso, false));
    // The day of the month is enough, as the trips run from 20 April to 9 May and meet only one
    // 25th.
    const QVector<quint32> esperadas = Cuales([](const QDateTime& salida) { return salida.date().day() == 25; });
    // Otherwise two empty lists, or one record found by chance, could pass for a search by day.
    QVERIFY(esperadas.size() > 1);
    QCOMPARE(EnOrden(procesador.TomaSalida().get()), esperadas);
}

/// What is typed there arrives as a moment.
void tst_por_dia::enElFormularioDeLaBusqueda()
{
    const ZCMapObjeto* tabla = Busca(m_caja, moTabla, "VIAJES");
    ZCMapObjeto* formulario = Nuevo(m_caja, moFormulario, "CUANDO", "Cuándo", tabla);
    SetAnchoFormulario(formulario, 400);
    SetAltoFormulario(formulario, 60);
    ZCMapObjeto* control = formulario->NewObjeto(moControl);
    // The control edits date and time, but only the date is typed below, so the search gets a
    // moment although a day is meant.
    SetTipoControl(control, ctEdicionFechaHora);
    SetContenidoControl(control, Formula("#SALIDA"));
    SetRectControl(control, {4, 4, 280, 28});
    ZCMapObjeto* busqueda = Nuevo(m_caja, moBusqueda, "TECLEADA", "", tabla);
    SetFormularioBusqueda(busqueda, formulario->GetFullID());
    // Has no formula for its limit, so that the value can only come from the form.
    Componente(busqueda, "A", busParteIzquierda);
    // The day of a trip that exists, so the expected list is never empty.
    const QDate fecha = m_salidas.first().date();
    // Queued before Halla opens the dialog, which keeps control until the form is accepted.
    QTimer::singleShot(0, this, [&] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo));
        for (const QChar letra : fecha.toString("dd/MM/yyyy"))
            QTest::keyClick(dialogo->windowHandle(), letra.toLatin1());
        // Accepts through the control that holds the form, which ends the dialog and lets the
        // search go on.
        dialogo->findChild<ZCPVControl*>()->accept();
    });
    QCOMPARE(Halla(busqueda), Cuales([&](const QDateTime& salida) { return salida.date() == fecha; }));
}

void tst_por_dia::conUnLocalizador_data()
{
    QTest::addColumn<QDateTime>("salida"); ///< of the trips on a day without others
    QTest::addColumn<bool>("otra");
    QTest::addColumn<bool>("vista"); ///< the person has looked at what was found
    // Each row has a day of its own in 2027, far from the other trips, so the rows do not find
    // each other's records.
    QTest::newRow("one") << QDateTime({2027, 1, 5}, {9, 30}) << false << false;
    QTest::newRow("one at midnight") << QDateTime({2027, 1, 6}, {0, 0}) << false << false;
    QTest::newRow("two") << QDateTime({2027, 1, 7}, {0, 0}) << true << false;
    QTest::newRow("two, seen") << QDateTime({2027, 1, 8}, {11, 0}) << true << true;
}

void tst_por_dia::conUnLocalizador()
{
    QFETCH(QDateTime, salida);
    QFETCH(bool, otra);
    QFETCH(bool, vista);
    // Confirms at once, so that the client sees the trip, and answers its record number.
    const auto agrega = [&](const QDateTime& cuando) {
        Ficha viaje = m_otro->Nueva("VIAJES");
        m_otro->Agrega(viaje.Pon("NAME", "Otro").Pon("SALIDA", cuando));
        m_otro->Confirma();
        return viaje.GetRegistro().GetDir();
    };
    const quint32 primera = agrega(salida);
    // An hour later is still the same day in both rows that ask for it: 01:00 in one and 12:00 in
    // the other.
    if (otra)
        agrega(salida.addSecs(3600));
    // The identifier comes from the day, L05 to L08, so each row has a locator of its own.
    ZCMapObjeto* localizador =
        Nuevo(m_caja, moLocalizador, qPrintable(salida.toString("'L'dd")), "", Busca(m_caja, moTabla, "VIAJES"));
    SetRejillaLocalizador(localizador, Ref(m_caja, moRejilla, "VIAJES"));
    SetTodosLosIndicesLocalizador(localizador, true);
    QString dicho;
    QTimer::singleShot(0, this, [&] {
        const QPointer<QDialog> dialogo(qobject_cast<QDialog*>(QApplication::activeModalWidget()));
        QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo));
        auto* indices = dialogo->findChild<QComboBox*>();
        indices->setCurrentIndex(indices->findText("Salida"));
        for (const QChar letra : salida.toString("dd/MM/yyyy"))
            QTest::keyClick(dialogo->windowHandle(), letra.toLatin1());
        // With the pause the person has seen both trips, and Return takes the current one. Without
        // it the dialog must not choose for him.
        if (vista)
            QTest::qWait(1000);
        QTest::keyClick(dialogo->windowHandle(), Qt::Key_Return);
        // Once it has closed there is nothing to read, and dicho stays empty, as expected when a
        // trip is taken.
        if (!dialogo || !dialogo->isVisible())
            return;
        for (const QLabel* texto : dialogo->findChildren<QLabel*>(QString(), Qt::FindDirectChildrenOnly))
            dicho = texto->text();
        // Closes the dialog that refused to choose, so that EjecutarObjeto returns without a
        // record.
        dialogo->reject();
    });
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), localizador);
    bool ok = false;
    const std::unique_ptr<ZCProcesador> hallado(EjecutarObjeto(localizador, &procesador, ok, nullptr));
    QCOMPARE(dicho, QString(otra && !vista ? "Hay más de uno." : ""));
    // 0 stands for no record. Of two that were seen, the earlier is expected: the one at 11:00 and
    // not the one at 12:00.
    QCOMPARE(hallado ? hallado->GetFicha()->GetRegistro()->GetDir() : 0, otra && !vista ? 0 : primera);
}

QTEST_MAIN(tst_por_dia)
#include "tst_por_dia.moc"
