#include "examples/ribera/Instalacion.h"

#include "core/model/Marcas.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/InstaladorSolucion.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Registros.h"
#include "examples/ribera/Sesion.h"
#include "examples/ribera/Solucion.h"

#include <QScopeGuard>

#include <algorithm>
#include <memory>

static const auto nombre = QStringLiteral("ribera");
static const auto que = QStringLiteral("No se puede instalar la solución");

/// Whoever edits boxes keeps those that he has fetched, and compares them by build alone. A server that is set up anew
/// must not count the builds of the one before it again.
static quint32 PrimerBuild()
{
    constexpr qint64 de2026 = 1767225600;
    return quint32(QDateTime::currentSecsSinceEpoch() - de2026);
}

/// What the version of a box says as long as nobody but this program has saved it.
static QString VersionPropia(quint32 build) { return QStringLiteral("1.%1").arg(build - 1); }

static void QuitaFechas(ZCBankItem* item)
{
    item->SetFechaHora(QDateTime());
    if (const auto* carpeta = qobject_cast<ZCBankDir*>(item))
        for (ZCBankItem* dentro : carpeta->GetItems())
            QuitaFechas(dentro);
}

/// What a stored box says, without what each saving changes.
static QByteArray Contenido(const QByteArray& datos, bool deDatos)
{
    const std::unique_ptr<ZCMapCaja> caja(deDatos ? static_cast<ZCMapCaja*>(new ZCMapCajaDatos)
                                                  : new ZCMapCajaAplicacion);
    QDataStream lee(datos);
    caja->LoadBinary(lee);
    QuitaFechas(&caja->GetBank());
    QByteArray contenido;
    QDataStream s(&contenido, QIODevice::WriteOnly);
    s << caja->GetAlias() << caja->GetNombre() << caja->GetComentarios() << caja->GetIDCajasHeredadas();
    caja->ZCContenedorMapObjetos::SaveBinary(s);
    caja->GetProyecto().SaveBinary(s);
    caja->GetBank().SaveBinary(s);
    s << TextoMarcas(*caja);
    return contenido;
}

enum ECaja { cajaIgual, cajaNueva, cajaAjena };

/// Compares a box with the one that the server has, and gives it the next version when it is another one. A box that
/// people have changed is theirs.
static ECaja Compara(const Acceso& acceso, const QString& desarrollo, ZCMapCaja* caja)
{
    QByteArray guardada;
    const unsigned short error = RemotoDevCajaAbrir(acceso.url, desarrollo, nombre, caja->GetIdentificador(), guardada);
    ZCMapCaja cabecera;
    if (error != ErrorZatp::errorCajaDesconocida && error != ErrorZatp::errorSitioDesconocido) {
        Exige(error, que);
        QDataStream s(guardada);
        cabecera.LoadBinaryInfoDir(s);
        if (cabecera.GetVersion() != VersionPropia(cabecera.GetBuild()))
            return cajaAjena;
        caja->SetVersion(cabecera.GetVersion());
        const bool deDatos = caja->GetTipo() == ZCMapCaja::cajaDatos;
        if (Contenido(guardada, deDatos) == Contenido(DatosDeCaja(caja), deDatos))
            return cajaIgual;
    }
    const quint32 build = qMax(cabecera.GetBuild() + 1, PrimerBuild());
    caja->SetVersion(VersionPropia(build));
    caja->SetBuild(build, QDateTime::currentDateTime());
    return cajaNueva;
}

/// Makes the boxes, and installs those that the server does not have yet. False when people have changed them.
static bool InstalaCajas(const Acceso& acceso, bool instalada, QTextStream& salida,
                         const std::function<QList<ZCMapCaja*>(const Solucion&)>& otras)
{
    const QString desarrollo = EntraADesarrollar(acceso, que);
    // From then on the server's own boxes are used, also when it has refused these.
    const auto sale = qScopeGuard([&] {
        GetEstibador()->CerrarAllCajas();
        GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, desarrollo, false);
    });

    const Solucion solucion = CreaSolucion();
    QList<ZCMapCaja*> cajas{solucion.datos, solucion.aplicacion};
    if (otras)
        cajas.append(otras(solucion));
    QList<ECaja> comparadas;
    for (ZCMapCaja* caja : qAsConst(cajas)) {
        caja->RefreshNombreAndVersionCajasHeredadas();
        comparadas.append(Compara(acceso, desarrollo, caja));
    }
    const bool propia = !comparadas.contains(cajaAjena);
    if (propia) {
        if (!instalada)
            salida << QStringLiteral("Es la primera vez: se instala la solución.\n") << Qt::flush;
        else if (comparadas.contains(cajaNueva))
            salida << QStringLiteral("La solución ha cambiado: se instala la nueva y se conservan los registros.\n\n")
                   << Qt::flush;
        SitioImportado nueva;
        nueva.sitio.nombre = nombre;
        nueva.sitio.version = QStringLiteral("1.0");
        for (int i = 0; i < cajas.size(); ++i)
            if (comparadas.at(i) == cajaNueva)
                nueva.cajas.append({cajas.at(i)->GetIdentificador(), qCompress(DatosDeCaja(cajas.at(i)))});
        // Also when nothing is new: the last try may have ended before the installation.
        QString motivo;
        InstaladorSolucion instalador(acceso.url, desarrollo, nueva);
        if (!instalador.Instala(&motivo))
            throw Aviso{motivo};
        for (const QString& linea : instalador.GetQuitado())
            salida
                << QStringLiteral("Ha cambiado, o ya no está y el servidor lo conserva por si vuelve: %1\n").arg(linea)
                << Qt::flush;
    }
    return propia;
}

bool EstaInstalada(const Acceso& acceso)
{
    QString sesion;
    Exige(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, sesion),
          QStringLiteral("No se puede entrar en el servidor"));
    QList<ZCInstanciaApp> aplicaciones;
    const bool instalada = RemotoRunGetInstanciasApp(acceso.url, sesion, aplicaciones) && !aplicaciones.isEmpty();
    GetGestorEnganchesClient()->RemotoRunDesconectar(acceso.url, sesion, false);
    return instalada;
}

void Instala(const Acceso& acceso, QTextStream& salida, const std::function<QList<ZCMapCaja*>(const Solucion&)>& otras)
{
    if (!InstalaCajas(acceso, EstaInstalada(acceso), salida, otras))
        return;
    Sesion sesion(acceso);
    if (!TieneRegistros(sesion)) {
        salida << QStringLiteral("Se escriben los registros de las últimas diez semanas.\n\n") << Qt::flush;
        PonRegistros(sesion);
    }
}
