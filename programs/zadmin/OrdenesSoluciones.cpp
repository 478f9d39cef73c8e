/*
 * Carries out the zadmin orders that list, give and withdraw the rights of a group, and that list,
 * install and uninstall solutions. The lists and the uninstalling start from LeeInstancias, which
 * asks the server afresh, and go through its answer by way of GetTodas. A change of rights reads
 * the group, alters that copy and saves it as the last step, so a throw on the way leaves the
 * stored group as it was. Installing and uninstalling may stop to ask a person.
 */
#include "programs/zadmin/OrdenesSoluciones.h"

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/store/InstalacionConsultada.h"
#include "core/values/ErroresZatp.h"
#include "programs/zadmin/Administracion.h"
#include "programs/zadmin/Ordenes.h"
#include "programs/zadmin/OrdenesCuentas.h"

#include <QCoreApplication>
#include <QDataStream>
#include <QTextStream>

#include <algorithm>
#include <unistd.h>

// Rights

/// What somebody may do with a solution while it is made.
static const struct
{
    // The word typed in an order and printed in the lists. Help, EnumeraPermisos and CambiaPermiso
    // walk this same table, so a new row reaches the three at once.
    const char* nombre;
    // One bit of the mask that a group holds for a solution. It must not be zero, which
    // CambiaPermiso reads as an unknown word, and must fit in the uchar that is stored.
    ZUserGroup::SolutionFlag permiso;
    const char* descripcion;
} permisosSolucion[] = {
    {"ver", ZUserGroup::SolutionFlagView,
     QT_TRANSLATE_NOOP("zadmin", "Abrir la solución en el entorno de desarrollo.")},
    {"editar", ZUserGroup::SolutionFlagEdit, QT_TRANSLATE_NOOP("zadmin", "Cambiarla.")},
    {"crear", ZUserGroup::SolutionFlagCreate, QT_TRANSLATE_NOOP("zadmin", "Crear cajas en ella.")},
    {"borrar", ZUserGroup::SolutionFlagDelete, QT_TRANSLATE_NOOP("zadmin", "Borrarlas.")},
    {"exportar", ZUserGroup::SolutionFlagExport, QT_TRANSLATE_NOOP("zadmin", "Llevarla a otro servidor.")},
    {"instalar", ZUserGroup::SolutionFlagInstall, QT_TRANSLATE_NOOP("zadmin", "Ponerla en marcha.")},
};

QList<QStringList> GetAyudaPermisos()
{
    QList<QStringList> filas{
        {QStringLiteral("  usar SOLUCION"), tr("Trabajar con la solución instalada y sus datos.")}};
    for (const auto& p : permisosSolucion)
        filas << QStringList{QStringLiteral("  %1 SOLUCION").arg(QLatin1String(p.nombre)), tr(p.descripcion)};
    return filas << QStringList{QStringLiteral("  carpeta CARPETA"), tr("Los ficheros de una carpeta compartida.")}
                 << QStringList{QStringLiteral("  crear-soluciones"), tr("Hacer soluciones nuevas.")}
                 << QStringList{QStringLiteral("  borrar-soluciones"), tr("Borrar soluciones.")};
}

struct InstanciasServidor
{
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> apps;

    // Data projects come first, then applications. The pointers lead into the two lists of this
    // object, so it must outlive them and its lists must stay unchanged meanwhile.
    QList<const ZCInstancia*> GetTodas() const
    {
        QList<const ZCInstancia*> todas;
        for (const ZCInstanciaDatos& i : datos)
            todas << &i;
        for (const ZCInstanciaApp& i : apps)
            todas << &i;
        return todas;
    }
};

// Gives both lists or throws, since with half an answer an installed project would look as if it
// were missing.
static InstanciasServidor LeeInstancias(Administracion& a)
{
    InstanciasServidor i;
    const QString enganche = a.GetEnganche(GrupoRun);
    if (!RemotoRunGetInstanciasDatos(a.GetServidor(), enganche, i.datos, false) ||
        !RemotoRunGetInstanciasApp(a.GetServidor(), enganche, i.apps))
        throw FalloAdmin{tr("El servidor no dice qué soluciones tiene instaladas. Repita la orden")};
    return i;
}

// Prints one right to a line, in the words that CambiaPermiso takes, except that a line for usar
// may end with the projects it does not cover.
void EnumeraPermisos(Administracion& a, const QStringList& argumentos, QTextStream& salida)
{
    const ZUserGroup grupo = LeeGrupo(a, argumentos.first());
    const InstanciasServidor instancias = LeeInstancias(a);
    // Numbers of both kinds go into one set, which relies on a data project and an application not
    // sharing a number.
    QSet<quint32> usables;
    for (const ZCInstanciaDatos& i : instancias.datos)
        if (grupo.hasDataPermission(i.m_numero))
            usables << i.m_numero;
    for (const ZCInstanciaApp& i : instancias.apps)
        if (grupo.hasAppPermission(i.m_numero))
            usables << i.m_numero;
    // Gathered before inheritance is followed, so a solution reached only because another project
    // inherits from it gets no line of its own.
    QStringList soluciones;
    for (const ZCInstancia* i : instancias.GetTodas())
        if (usables.contains(i->m_numero) && !soluciones.contains(i->m_solucion))
            soluciones << i->m_solucion;
    soluciones.sort();
    // Who may use a project works with those that it inherits, too.
    for (int antes = -1; antes != usables.size();) {
        // A project may be visited before the one that makes it usable, so passes go on until one
        // adds nothing. With B and A listed in that order, A usable, A inheriting B and B
        // inheriting C, the set grows from 1 to 2 to 3 and the third pass ends the loop.
        // Inheritance in a circle ends too, as the set only grows.
        antes = usables.size();
        for (const ZCInstancia* i : instancias.GetTodas())
            if (usables.contains(i->m_numero))
                for (const quint32 heredada : i->m_herencias)
                    usables << heredada;
    }
    for (const QString& solucion : qAsConst(soluciones)) {
        QStringList faltan;
        for (const ZCInstancia* i : instancias.GetTodas())
            if (i->m_solucion == solucion && !usables.contains(i->m_numero))
                faltan << i->m_nombre;
        salida << "usar " << solucion;
        if (!faltan.isEmpty())
            salida << tr(", salvo %1").arg(faltan.join(QStringLiteral(", ")));
        salida << '\n';
    }
    for (const QString& solucion : grupo.editPermissionList())
        for (const auto& p : permisosSolucion)
            if (grupo.editPermission(solucion) & p.permiso)
                salida << p.nombre << ' ' << solucion << '\n';
    for (const QString& carpeta : grupo.authorizedSharedFolders())
        salida << "carpeta " << carpeta << '\n';
    if (grupo.canCreateSolutions())
        salida << "crear-soluciones\n";
    if (grupo.canDeleteSolutions())
        salida << "borrar-soluciones\n";
}

// The group holds this right by project number, not by solution name, so each installed project of
// the solution is changed in turn. With none installed there is no number to change, and
// withdrawing fails just as giving does. Only the copy in grupo changes; CambiaPermiso saves it.
static void CambiaUso(Administracion& a, ZUserGroup& grupo, const QString& solucion, bool da)
{
    const InstanciasServidor instancias = LeeInstancias(a);
    bool hay = false;
    for (const ZCInstanciaDatos& i : instancias.datos)
        if (i.m_solucion == solucion) {
            hay = true;
            da ? grupo.addDataPermission(i.m_numero) : grupo.removeDataPermission(i.m_numero);
        }
    for (const ZCInstanciaApp& i : instancias.apps)
        if (i.m_solucion == solucion) {
            hay = true;
            da ? grupo.addAppPermission(i.m_numero) : grupo.removeAppPermission(i.m_numero);
        }
    if (!hay)
        throw FalloAdmin{tr("No está instalada una solución %1. «zadmin soluciones» las enumera").arg(solucion)};
}

static QStringList LeeSoluciones(Administracion& a)
{
    QStringList nombres;
    unsigned short error = 0;
    ExigeHecho(RemotoAdminGetAllSolutions(a.GetServidor(), a.GetEnganche(), nombres, &error), error,
               tr("No se pueden leer las soluciones"));
    nombres.sort();
    return nombres;
}

// Shared body of DaPermiso and RetiraPermiso, with da telling which. It needs at least the group
// and the right in argumentos; a missing third one is read as an empty name.
static void CambiaPermiso(Administracion& a, const QStringList& argumentos, bool da)
{
    ZUserGroup grupo = LeeGrupo(a, argumentos.first());
    const QString permiso = argumentos.at(1), nombre = argumentos.value(2);
    const bool general = permiso.endsWith(QLatin1String("-soluciones"));
    // Stops a general right that comes with a name and any other that comes without. For
    // crear-soluciones alone both sides are true and it goes on; for ver alone it is false against
    // true and it throws.
    if (general != nombre.isEmpty())
        throw FalloAdmin{general ? tr("El permiso %1 no lleva nombre").arg(permiso)
                                 : tr("Falta para qué se da el permiso %1. «zadmin --help» lo explica").arg(permiso)};
    if (permiso == QLatin1String("usar")) {
        CambiaUso(a, grupo, nombre, da);
    } else if (permiso == QLatin1String("carpeta")) {
        da ? grupo.addAuthorizedSharedFolder(nombre) : grupo.removeAuthorizedSharedFolder(nombre);
    } else if (permiso == QLatin1String("crear-soluciones")) {
        grupo.setCanCreateSolutions(da);
    } else if (permiso == QLatin1String("borrar-soluciones")) {
        grupo.setCanDeleteSolutions(da);
    } else {
        int bit = 0;
        for (const auto& p : permisosSolucion)
            if (permiso == QLatin1String(p.nombre))
                bit = p.permiso;
        if (!bit)
            throw FalloAdmin{tr("No hay un permiso %1. «zadmin --help» los explica").arg(permiso)};
        // Checked only when giving, so a right can still be withdrawn after its solution has gone
        // from the server.
        if (da && !LeeSoluciones(a).contains(nombre))
            throw FalloAdmin{tr("No hay una solución %1. «zadmin soluciones» las enumera").arg(nombre)};
        const int antes = grupo.editPermission(nombre);
        const int ahora = da ? antes | bit : antes & ~bit;
        // A group with ver and editar that loses editar keeps ver. When the last bit goes, the
        // entry is removed instead of being stored as zero.
        if (ahora)
            grupo.setEditPermission(nombre, uchar(ahora));
        else
            grupo.removeEditPermission(nombre);
    }
    GuardaGrupo(a, grupo);
}

void DaPermiso(Administracion& a, const QStringList& argumentos, QTextStream&) { CambiaPermiso(a, argumentos, true); }
void RetiraPermiso(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    CambiaPermiso(a, argumentos, false);
}

// Solutions

std::unique_ptr<ZCMapCaja> LeeInstalado(Administracion& a, const QString& idCaja)
{
    const InstanciasServidor instancias = LeeInstancias(a);
    const QList<const ZCInstancia*> todas = instancias.GetTodas();
    const auto suya =
        std::find_if(todas.begin(), todas.end(), [&](const ZCInstancia* i) { return i->m_idCaja == idCaja; });
    if (suya == todas.end()) {
        QStringList hay;
        for (const ZCInstancia* i : todas)
            hay << i->m_idCaja;
        throw FalloAdmin{
            tr("No está instalado un proyecto %1. Los hay: %2").arg(idCaja, hay.join(QStringLiteral(", ")))};
    }
    ConexionInstancia conexion;
    std::unique_ptr<ZCMapCaja> caja;
    unsigned short error = 0;
    // The kind in the identifier decides both the class to fill and the call to make. Either way
    // the project arrives as bytes in conexion.caja and is rebuilt below, while what comes back in
    // datos or app is not used.
    if (ZCMapCaja::GetTipoCajaFromID(idCaja) == ZCMapCaja::cajaDatos) {
        ZCInstanciaDatos datos;
        caja = std::make_unique<ZCMapCajaDatos>();
        error = RemotoRunReConectarDatos(a.GetServidor(), a.GetEnganche(GrupoRun), (*suya)->m_numero, false, 0,
                                         QString(), datos, conexion);
    } else {
        ZCInstanciaApp app;
        caja = std::make_unique<ZCMapCajaAplicacion>();
        error = RemotoRunReConectarApp(a.GetServidor(), a.GetEnganche(GrupoRun), (*suya)->m_numero, false, 0, QString(),
                                       app, conexion);
    }
    QDataStream s(conexion.caja);
    // A failed call ends the test before LoadBinary, so its bytes are not parsed.
    ExigeHecho(error == ErrorZatp::OK && caja->LoadBinary(s), error, tr("No se puede leer el proyecto %1").arg(idCaja));
    return caja;
}

void EnumeraSoluciones(Administracion& a, const QStringList&, QTextStream& salida)
{
    const InstanciasServidor instancias = LeeInstancias(a);
    QList<QStringList> filas{{tr("SOLUCIÓN"), tr("INSTALADO")}};
    for (const QString& solucion : LeeSoluciones(a)) {
        QStringList cajas;
        for (const ZCInstancia* i : instancias.GetTodas())
            if (i->m_solucion == solucion)
                cajas << i->m_nombre;
        filas << QStringList{solucion, cajas.join(QStringLiteral(", "))};
    }
    EscribeTabla(salida, filas);
}

/// Whatever is not a yes or a no counts as `defecto`.
static bool PreguntaSiNo(const QString& pregunta, bool defecto)
{
    const QString respuesta =
        Pregunta(pregunta + (defecto ? tr(" [S/n] ") : tr(" [s/N] "))).trimmed().left(1).toLower();
    // With a default of yes only an answer that starts with n refuses; with a default of no only
    // one that starts with s accepts. Enter alone therefore takes the default.
    return defecto ? respuesta != QLatin1String("n") : respuesta == QLatin1String("s");
}

/// At a terminal somebody reads what an installation takes from the records, and decides.
static bool ConfirmaCambios(CambiosInstalacion& cambios, bool& conserva)
{
    QTextStream terminal(stderr);
    const auto escribe = [&terminal](const QStringList& lineas) {
        for (const QString& linea : lineas)
            terminal << "  " << linea << '\n';
        terminal.flush();
    };
    QStringList perdidas;
    bool seQuita = false;
    // Proposals are settled first, one question each, with the present aceptado as the default and
    // the answer written back into cambios. Whatever ends up not accepted counts as a loss,
    // whether it was refused here or came that way.
    for (ZCCambioInstalacion& cambio : cambios) {
        if (cambio.EsPropuesta())
            cambio.aceptado =
                PreguntaSiNo(cambio.GetPregunta() + QLatin1Char(' ') + cambio.GetTexto(), cambio.aceptado);
        if (!cambio.aceptado) {
            perdidas.append(cambio.GetPerdida().GetTexto());
            seQuita |= cambio.SeConserva();
        }
    }
    if (perdidas.isEmpty())
        return true;
    terminal << ZCCambioInstalacion::GetTitulo(cambios) << '\n';
    escribe(perdidas);
    if (const QString consejo = ZCCambioInstalacion::GetConsejo(cambios); !consejo.isEmpty())
        terminal << consejo << '\n';
    if (!PreguntaSiNo(tr("¿Instalar?"), false))
        return false;
    // Asked only if some loss is of the kind that can be kept. Otherwise conserva becomes true
    // without a question.
    conserva = !seQuita || PreguntaSiNo(tr("¿Conservarlo en el servidor, por si vuelve?"), true);
    return true;
}

void InstalaSolucion(Administracion& a, const QStringList& argumentos, QTextStream& salida)
{
    InstalacionConsultada instalacion(a.GetServidor(), a.GetEnganche(), argumentos.first());
    // With no terminal, as in a script, nobody can answer. The question is then left unset and the
    // losses are listed after the installation.
    if (isatty(STDIN_FILENO))
        instalacion.m_pregunta = ConfirmaCambios;
    const unsigned short error = instalacion.Instala();
    // Read as a refusal by the person, so it is told apart from a failure before the other checks.
    if (error == ErrorZatp::errorCierreComando)
        throw FalloAdmin{tr("No se ha cambiado nada")};
    const QString que = tr("No se puede instalar %1").arg(argumentos.first());
    if (!instalacion.GetMotivo().isEmpty())
        throw FalloAdmin{que + QStringLiteral(": ") + instalacion.GetMotivo()};
    ExigeHecho(error == ErrorZatp::OK, error, que);
    // With m_pregunta set, ConfirmaCambios is what shows the losses, so they are not repeated
    // here.
    if (instalacion.GetQuitado().isEmpty() || instalacion.m_pregunta)
        return;
    salida << tr("Ha cambiado, se ha quitado o ha quedado sin uso lo que había en:") << '\n';
    for (const QString& linea : instalacion.GetQuitado())
        salida << "  " << linea << '\n';
}

/// Those of the solution, with each before what it inherits.
static QList<const ZCInstancia*> PorQuitar(const InstanciasServidor& instancias, const QString& solucion)
{
    // Takes out, again and again, a project from which none of those left inherits. If A inherits
    // B and B inherits C, the result is A, B, C, whatever the order in the server's list.
    QList<const ZCInstancia*> suyas, enOrden;
    for (const ZCInstancia* i : instancias.GetTodas())
        if (i->m_solucion == solucion)
            suyas << i;
    while (!suyas.isEmpty()) {
        // The search stops short of the last element, and find_if returns that one when nothing is
        // free. So erase gets a valid iterator even if projects inherit in a circle, and each turn
        // shortens the list.
        const auto libre = std::find_if(suyas.begin(), suyas.end() - 1, [&suyas](const ZCInstancia* esta) {
            return std::none_of(suyas.cbegin(), suyas.cend(),
                                [esta](const ZCInstancia* otra) { return otra->m_herencias.contains(esta->m_idCaja); });
        });
        enOrden << *libre;
        suyas.erase(libre);
    }
    return enOrden;
}

void DesinstalaSolucion(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    const QString solucion = argumentos.first();
    const InstanciasServidor instancias = LeeInstancias(a);
    QList<const ZCInstancia*> quedan = PorQuitar(instancias, solucion);
    if (quedan.isEmpty())
        throw FalloAdmin{tr("No está instalada una solución %1. «zadmin soluciones» las enumera").arg(solucion)};
    const QString que = tr("No se puede desinstalar %1: %2");
    // Another solution may inherit from this one. That is looked up before the person is asked and
    // before anything is deleted.
    for (const ZCInstancia* otra : instancias.GetTodas())
        for (const ZCInstancia* suya : qAsConst(quedan))
            if (otra->m_solucion != solucion && otra->m_herencias.contains(suya->m_idCaja))
                throw FalloAdmin{que.arg(solucion, tr("%1, de %2, se apoya en %3. Desinstale antes %2")
                                                       .arg(otra->m_nombre, otra->m_solucion, suya->m_nombre))};
    // Only the exact name goes on; Enter alone or other capitals stop the order.
    if (Pregunta(
            tr("Se borrarán todos los registros de %1, y solo vuelven de una copia. Escriba su nombre para seguir: ")
                .arg(solucion)) != solucion)
        throw FalloAdmin{tr("No se ha cambiado nada")};

    // A server takes all away or none. An older one takes only the first, and is asked again for what it has left.
    QStringList quitadas;
    while (!quedan.isEmpty()) {
        const ZCInstancia* primera = quedan.takeFirst();
        // The rest travel with the first in one call. With A, B and C it is made for A with B and
        // C; if only A goes, the next is for B with C.
        QList<unsigned int> junto;
        for (const ZCInstancia* i : qAsConst(quedan))
            junto << i->m_numero;
        const bool deDatos = ZCMapCaja::GetTipoCajaFromID(primera->m_idCaja) == ZCMapCaja::cajaDatos;
        unsigned short error = 0;
        if (!(deDatos ? RemotoAdminDelInstanciaDatos : RemotoAdminDelInstanciaApp)(a.GetServidor(), a.GetEnganche(),
                                                                                   primera->m_numero, &error, junto)) {
            QString motivo = GetTextoFallo(error);
            if (!quitadas.isEmpty())
                motivo += QStringLiteral(". ") + tr("Ya no están: %1").arg(quitadas.join(QStringLiteral(", ")));
            throw FalloAdmin{que.arg(solucion, motivo)};
        }
        quitadas << primera->m_nombre;
        if (quedan.isEmpty())
            return;
        // Success does not tell how many of junto went too, so the list is read again. Those no
        // longer in it move to quitadas and the rest wait for the next turn.
        const InstanciasServidor ahora = LeeInstancias(a);
        QSet<quint32> numeros;
        for (const ZCInstancia* i : ahora.GetTodas())
            numeros << i->m_numero;
        // Goes backwards because takeAt shifts the later elements, and a forward index would skip
        // one.
        for (int i = quedan.size() - 1; i >= 0; --i)
            if (!numeros.contains(quedan.at(i)->m_numero))
                quitadas << quedan.takeAt(i)->m_nombre;
    }
}
