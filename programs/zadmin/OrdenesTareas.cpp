/*
 * Lists and orders copies of the data, plans processes for each day, and lists and deletes the
 * tasks of the server. Nothing is copied or run here: HazCopia and PlaneaProceso fill a ZTarea,
 * set its time through PonPlan and add it to the server. The outcome is seen later through the
 * lists, which read back what the server holds. BorraTarea takes the name that EnumeraTareas
 * prints.
 */
#include "programs/zadmin/OrdenesTareas.h"

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDisco.h"
#include "core/protocol/ZCCarpetaCompartida.h"
#include "core/protocol/ZCDosDir.h"
#include "core/protocol/ZTarea.h"
#include "core/values/ErroresZatp.h"
#include "programs/zadmin/Administracion.h"
#include "programs/zadmin/Ordenes.h"
#include "programs/zadmin/OrdenesSoluciones.h"

#include <QCoreApplication>
#include <QTextStream>

/// The names of the shared folders for copies.
static QStringList LeeCarpetasDeCopias(Administracion& a)
{
    QList<ZCCarpetaCompartida*> carpetas;
    const bool leidas = RemotoDiscoLoadCarpetas(a.GetServidor(), a.GetEnganche(GrupoDisco),
                                                ZCCarpetaCompartida::DestinoDeCopias, carpetas);
    QStringList nombres;
    for (const ZCCarpetaCompartida* carpeta : qAsConst(carpetas))
        nombres << carpeta->m_sNombre;
    // The loaded objects are owned here. Their names are copied first, and they are deleted before
    // the check on leidas can throw, so a failure does not leak them.
    qDeleteAll(carpetas);
    if (!leidas)
        throw FalloAdmin{tr("El servidor no dice qué carpetas comparte. Repita la orden")};
    // An empty list may mean an account without the rights or a server without such folders.
    // Loading the tasks tells them apart: if that fails its error is reported, otherwise the
    // advice about zserver.ini follows. The tasks themselves are not used. Callers thus get at
    // least one name, which HazCopia needs for first().
    QList<ZTarea> tareas;
    unsigned short error = 0;
    if (nombres.isEmpty() && !RemotoAdminLoadTareas(a.GetServidor(), a.GetEnganche(), tareas, &error))
        throw FalloAdmin{tr("Copias: %1").arg(GetTextoFallo(error))}; // others do not see the folders
    if (nombres.isEmpty())
        throw FalloAdmin{tr("El servidor no comparte ninguna carpeta para copias. Póngala en su zserver.ini, en "
                            "[carpetas], con copias=true")};
    return nombres;
}

void EnumeraCopias(Administracion& a, const QStringList&, QTextStream& salida)
{
    bool hay = false;
    for (const QString& carpeta : LeeCarpetasDeCopias(a)) {
        ZCDosDir dir;
        dir.m_sPath = carpeta;
        if (!RemotoDiscoLoadDir(a.GetServidor(), a.GetEnganche(GrupoDisco), dir, QDir::Dirs | QDir::NoDotAndDotDot,
                                QDir::Name))
            throw FalloAdmin{tr("El servidor no puede leer la carpeta %1").arg(carpeta)};
        for (const ZCDosFileInfo* copia : qAsConst(dir.m_listaFileInfo))
            salida << carpeta << '/' << copia->m_sNombre << '\n';
        // Gathered over the folders, so the message below comes only when each of them was empty.
        hay |= !dir.m_listaFileInfo.isEmpty();
    }
    if (!hay)
        salida << tr("Todavía no hay ninguna copia entera.") << '\n';
}

static QTime LeeHora(const QString& texto)
{
    // 3:00 and 15:30 pass, while 25:00 or an empty text gives an invalid time.
    const QTime hora = QTime::fromString(texto, QStringLiteral("H:mm"));
    if (!hora.isValid())
        throw FalloAdmin{tr("%1 no es una hora. Se escribe así: 3:00").arg(texto)};
    return hora;
}

// Date and time come from the same moment in UTC, so they still agree when the conversion crosses
// midnight: 0:30 at UTC+1 is 23:30 of the day before. With the seven day bits set, that shift of
// weekday makes no difference to a weekly plan.
static void PonPlan(ZTarea& tarea, const QDateTime& cuando, ZTarea::EPlan plan)
{
    tarea.m_hora = cuando.toUTC().time();
    tarea.m_fecha = cuando.toUTC().date();
    tarea.m_plan = plan;
    tarea.m_diasSemana = 0x7f;
}

void HazCopia(Administracion& a, const QStringList& argumentos, QTextStream& salida)
{
    const QStringList carpetas = LeeCarpetasDeCopias(a);
    const QString carpeta = argumentos.value(1, carpetas.first());
    // Only the part before the first slash has to be a shared folder. For copias/ribera the check
    // is on copias, and the whole text goes into the task.
    if (!carpetas.contains(carpeta.section(QLatin1Char('/'), 0, 0)))
        throw FalloAdmin{
            tr("%1 no es una carpeta para copias. Las hay en: %2").arg(carpeta, carpetas.join(QStringLiteral(", ")))};
    const bool ahora = argumentos.first() == QLatin1String("ahora");
    const QTime hora = ahora ? QTime::currentTime() : LeeHora(argumentos.first());
    ZTarea tarea;
    tarea.m_tipo = ZTarea::CopiaCompleta;
    tarea.m_texto2 = carpeta;
    PonPlan(tarea, QDateTime(QDate::currentDate(), hora), ahora ? ZTarea::UnaSolaVez : ZTarea::Semanal);
    tarea.m_nombre =
        ahora ? tr("copia %1").arg(QDateTime::currentDateTime().toString(QStringLiteral("yyyy-MM-dd HH.mm.ss")))
              : tr("copia de las %1").arg(hora.toString(QStringLiteral("HH:mm")));
    unsigned short error = 0;
    const QString nombre = tarea.m_nombre;
    bool hecha = RemotoAdminAddTarea(a.GetServidor(), a.GetEnganche(), tarea, &error);
    // Two may want one in the same second.
    for (int i = 2; !hecha && ahora && error == ErrorZatp::errorYaExiste; ++i) {
        // Built from the first name, kept in nombre, so the suffixes do not pile up: X, X (2), X
        // (3). A daily copy does not get here, and a name already taken is reported as an error.
        tarea.m_nombre = QStringLiteral("%1 (%2)").arg(nombre).arg(i);
        hecha = RemotoAdminAddTarea(a.GetServidor(), a.GetEnganche(), tarea, &error);
    }
    ExigeHecho(hecha, error, tr("No se puede planear la copia"));
    salida << (ahora ? tr("La copia ha empezado. Cuando esté entera, la enumera «zadmin copias»; si falla, lo dicen "
                          "«zadmin tareas» y un mensaje.")
                     : tr("Habrá una copia cada día. La tarea se llama «%1». Cuando cambie la hora oficial, será "
                          "una hora antes o después.")
                           .arg(tarea.m_nombre))
           << '\n';
}

void PlaneaProceso(Administracion& a, const QStringList& argumentos, QTextStream& salida)
{
    const QTime hora = LeeHora(argumentos.first());
    // ribera.zca@NOCHE splits at the first @ into the project ribera.zca and the process NOCHE.
    // Without an @ the process name is empty.
    const QString nombre = argumentos.at(1), idCaja = nombre.section(QLatin1Char('@'), 0, 0);
    // Has to outlive proceso, which leads into it. The check is made on the project as installed.
    const auto caja = LeeInstalado(a, idCaja);
    const ZCMapObjeto* proceso =
        caja->GetObjeto(moProceso, ZCIdentificadorPrimario(nombre.section(QLatin1Char('@'), 1)));
    if (!proceso)
        throw FalloAdmin{tr("No hay un proceso %1 en %2, como está instalado").arg(nombre.section('@', 1), idCaja)};
    ZCIdentificadorRef tabla;
    // A process with an origin waits for records that somebody picks, and a planned task has
    // nobody to pick them. Only odNinguno goes on.
    if (proceso->GetOrigen(tabla) != odNinguno)
        throw FalloAdmin{tr("%1 trabaja con las fichas que se le dan, y de noche no hay quien las elija. Haga otro sin "
                            "«Origen» que las busque y lo ejecute")
                             .arg(nombre)};
    ZTarea tarea;
    tarea.m_tipo = ZTarea::EjecutarProceso;
    tarea.m_objeto = ZCIdentificadorTotal(moProceso, proceso->GetFullID());
    tarea.m_nombre =
        tr("%1 de las %2").arg(proceso->GetIdentificador().GetTexto(), hora.toString(QStringLiteral("HH:mm")));
    PonPlan(tarea, QDateTime(QDate::currentDate(), hora), ZTarea::Semanal);
    unsigned short error = 0;
    ExigeHecho(RemotoAdminAddTarea(a.GetServidor(), a.GetEnganche(), tarea, &error), error,
               tr("No se puede planear el proceso"));
    salida << tr("Se ejecutará cada día con la cuenta %1. La tarea se llama «%2». Cuando cambie la hora oficial, será "
                 "una hora antes o después.")
                  .arg(a.GetUsuario(), tarea.m_nombre)
           << '\n';
}

QList<ZTarea> LeeTareas(Administracion& a)
{
    QList<ZTarea> tareas;
    unsigned short error = 0;
    ExigeHecho(RemotoAdminLoadTareas(a.GetServidor(), a.GetEnganche(), tareas, &error), error,
               tr("No se pueden leer las tareas"));
    return tareas;
}

static QString DescribePlan(const ZTarea& tarea)
{
    constexpr int todosLosDias = 0x7f;
    // Higher bits are masked off before comparing. PonPlan's weekly tasks come out as daily, while
    // one with fewer days, say 0x1f, gets the general description of its plan.
    return tarea.m_plan == ZTarea::Semanal && (tarea.m_diasSemana & todosLosDias) == todosLosDias
               ? tr("Cada día")
               : ZTarea::GetDescripcionPlanEjecucion(tarea.m_plan);
}

static QString DescribeUltimaVez(const ZTarea& tarea)
{
    // There is no default label, so a compiler that checks enums can point out a value added
    // later. Such a value would show as a dash.
    switch (tarea.GetUltimaVez()) {
    case ZTarea::Hecha: return tr("Hecha");
    case ZTarea::HechaEnParte: return tr("No lo ha hecho todo");
    case ZTarea::Fallada: return tr("Ha fallado");
    case ZTarea::Interrumpida: return tr("Interrumpida");
    case ZTarea::NoSeSabe: break;
    }
    return QStringLiteral("-");
}

void EnumeraTareas(Administracion& a, const QStringList&, QTextStream& salida)
{
    QList<QStringList> filas{{tr("TAREA"), tr("QUÉ HACE"), tr("PLAN"), tr("PRÓXIMA VEZ"), tr("ÚLTIMA VEZ")}};
    // The next time is turned into local time, as PonPlan hands times over in UTC.
    for (const ZTarea& tarea : LeeTareas(a))
        filas << QStringList{tarea.m_nombre, ZTarea::GetDescripcionTipoTarea(tarea.m_tipo), DescribePlan(tarea),
                             tarea.m_siguiente.toLocalTime().toString(QStringLiteral("dd/MM/yyyy HH:mm")),
                             DescribeUltimaVez(tarea)};
    EscribeTabla(salida, filas);
}

void BorraTarea(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    // People know a task by its name but the server deletes by m_codigo, so the list is read
    // first. Only the first task with that name goes, and the return keeps a successful deletion
    // from reaching the throw below.
    for (const ZTarea& tarea : LeeTareas(a))
        if (tarea.m_nombre == argumentos.first()) {
            unsigned short error = 0;
            ExigeHecho(RemotoAdminDelTarea(a.GetServidor(), a.GetEnganche(), QString::number(tarea.m_codigo), &error),
                       error, tr("No se puede borrar la tarea %1").arg(tarea.m_nombre));
            return;
        }
    throw FalloAdmin{tr("No hay una tarea %1. «zadmin tareas» las enumera").arg(argumentos.first())};
}
