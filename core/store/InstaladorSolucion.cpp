/*
 * Brings a solution, from a package folder or from memory, to a server and makes the server run
 * it. Instala goes through Lee, Lleva and Activa; Lleva imports a solution whose name the server
 * does not have yet, and otherwise Renueva compares, asks, locks, puts aside and saves, in that
 * order. What has been done stays in the members between calls, so that Instala can be called
 * again after a failure and takes up what is left. Steps return false on failure and leave the
 * reason in m_motivo.
 */
#include "core/store/InstaladorSolucion.h"

#include "core/model/CajaLeida.h"
#include "core/model/Marcas.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/store/GuardaAparte.h"
#include "core/store/MotivoDelEstibador.h"
#include "core/store/ZCInstalacionInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"

#include <QDir>

#include <algorithm>
#include <memory>

namespace {

// Reads only the directory part of a box's stream, from which Compara and Bloquea take name, build
// and date.
bool LeeCabecera(const QByteArray& datos, ZCMapCaja& cabecera)
{
    QDataStream s(datos);
    return cabecera.LoadBinaryInfoDir(s);
}

/// What a box says, whatever its build and marks. Its own stream is another one each time that it is written.
QByteArray ContenidoSinBuild(ZCMapCaja& caja)
{
    const quint32 build = caja.GetBuild();
    const QDateTime fecha = caja.GetFechaBuild();
    // Two equal boxes with other builds would give other bytes, so build and date are blanked
    // while writing and put back at the end. That is why the box cannot be const here.
    caja.SetBuild(0, QDateTime());
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    caja.SaveBinaryInfoDir(s);
    s << caja.GetPaletas() << caja.GetIdiomas() << caja.GetPassword();
    for (auto i = caja.GetIteratorDefinesFont(); i.hasNext();) {
        i.next();
        s << i.key() << i.value();
    }
    // The qualified name makes the base class write its part, whatever ZCMapCaja itself does in
    // SaveBinary.
    caja.ZCContenedorMapObjetos::SaveBinary(s);
    caja.GetProyecto().SaveBinary(s);
    caja.GetBank().SaveBinary(s);
    caja.SetBuild(build, fecha);
    return datos;
}

/// Whether both know their fields by the same marks, or the stored box only knows more: what some were called before.
/// Somebody has said so when he installed it. Other marks than names are given by who edits.
bool SonLasMismas(const QByteArray& marcas, const QByteArray& guardadas)
{
    // Each line of the new box is struck off the stored ones, and what is left must end in a word
    // without lower-case letters. With "p q" here and "p q", "p R" there, "p R" is left and they
    // count as the same; with "p r" left they do not.
    QList<QByteArray> otras = guardadas.split('\n');
    for (const QByteArray& linea : marcas.split('\n'))
        if (!otras.removeOne(linea))
            return false;
    return std::all_of(otras.begin(), otras.end(), [](const QByteArray& linea) {
        const QByteArray marca = linea.mid(linea.lastIndexOf(' ') + 1);
        return marca == marca.toUpper();
    });
}

/// Makes the newer one of two versions of a box count as such: who edits boxes keeps those that he has fetched, and
/// compares them by build alone. False when both are the same.
bool PonPorEncima(const QString& id, const QByteArray& guardada, QByteArray& nueva)
{
    const std::unique_ptr<ZCMapCaja> caja = CajaLeida(nueva, id), antes = CajaLeida(guardada, id);
    if (!caja || !antes)
        return true; // the server says what is wrong with it
    if (ContenidoSinBuild(*caja) == ContenidoSinBuild(*antes) && SonLasMismas(TextoMarcas(*caja), TextoMarcas(*antes)))
        return false;
    // An equal build is not enough either: with 7 stored, a new box of build 5 or 7 becomes 8 and
    // is written again with the present time, while one of build 9 keeps its bytes.
    if (caja->GetBuild() <= antes->GetBuild()) {
        caja->SetBuild(antes->GetBuild() + 1, QDateTime::currentDateTime());
        nueva.clear();
        QDataStream s(&nueva, QIODevice::WriteOnly);
        caja->SaveBinary(s);
    }
    return true;
}

} // namespace

InstaladorSolucion::InstaladorSolucion(const QString& servidor, const QString& enganche, const QString& carpeta)
    : m_servidor(servidor), m_enganche(enganche), m_carpeta(carpeta),
      m_adjuntos(QDir(carpeta).filePath(QStringLiteral("adjuntos")))
{
}

// With no folder Lee has nothing to do. The boxes must come compressed, since Compara decompresses
// them.
InstaladorSolucion::InstaladorSolucion(const QString& servidor, const QString& enganche, const SitioImportado& solucion,
                                       const QString& adjuntos)
    : m_servidor(servidor), m_enganche(enganche), m_adjuntos(adjuntos), m_solucion(solucion)
{
}

bool InstaladorSolucion::Instala(QString* motivo)
{
    m_error = ErrorZatp::OK;
    m_dudosa = false;
    // m_llevada outlives the call: when only Activa has failed, the next call goes straight to it
    // and does not compare or save again.
    const bool hecho = Lee() && (m_llevada || (m_llevada = Lleva())) && Activa();
    if (!hecho && motivo)
        *motivo = m_motivo;
    return hecho;
}

bool InstaladorSolucion::FallaAlGuardar(const QString& que, unsigned short error)
{
    // When the connection breaks during a request that writes, the server may still have carried
    // it out. Steps that only read use Falla, which leaves m_dudosa alone.
    m_dudosa = error == ErrorZatp::errorSocket || error == ErrorZatp::errorCierreComando;
    return Falla(que, error);
}

QString InstaladorSolucion::GetLoQueHay() const
{
    if (!m_llevada && !m_dudosa && m_guardadas.isEmpty())
        return tr("En el servidor no ha cambiado nada.");
    const QString falta = tr("Cuando se instale otra vez, se hará lo que falta.");
    const QString solucion = m_solucion.sitio.nombre;
    // Doubt goes before the lists, because m_guardadas names only what the server has confirmed.
    if (m_dudosa)
        return tr("No se sabe si el servidor ha terminado lo último que se le pidió.") + QLatin1Char(' ') + falta;
    if (!m_llevada)
        return tr("De %1 ya están en el servidor: %2.").arg(solucion, m_guardadas.join(QStringLiteral(", "))) +
               QLatin1Char(' ') + falta;
    // m_guardadas is empty here when the solution was imported whole or no box had to be saved.
    return (m_guardadas.isEmpty() ? tr("%1 está en el servidor, pero no se ha instalado.")
                                  : tr("La versión nueva de %1 está en el servidor, pero no se ha instalado. Quien "
                                       "trabaja con ella sigue con la de antes."))
               .arg(solucion) +
           QLatin1Char(' ') + falta;
}

bool InstaladorSolucion::Falla(const QString& que, unsigned short error)
{
    // The result is false in any case, so that a step can fail with a single return.
    m_error = error;
    m_motivo = que + QStringLiteral("\n\n") + MotivoDelEstibador(error);
    return false;
}

bool InstaladorSolucion::Empieza(const QString& paso, int porCiento)
{
    // Without m_avisa nobody can stop the work. A stop sets only the reason; m_error stays as it
    // was.
    if (!m_avisa || m_avisa(paso, porCiento))
        return true;
    m_motivo = MotivoDelEstibador(ErrorZatp::errorCierreComando);
    return false;
}

bool InstaladorSolucion::Lee()
{
    // An empty folder means that the solution is in memory already, from the constructor or from
    // an earlier call.
    if (m_carpeta.isEmpty())
        return true;
    ZCInstalacionInfo info;
    SitioImportado leida;
    if (!LeeInstalacionInfo(m_carpeta, info, leida.sitio))
        return Falla(tr("No se puede leer el paquete de instalación."), ErrorZatp::errorDiscoLectura);
    const QDir cajas(QDir(m_carpeta).filePath(QStringLiteral("cajas")));
    for (const QString& id : cajas.entryList(QDir::Files, QDir::Name)) {
        QFile fichero(cajas.filePath(id));
        if (!fichero.open(QIODevice::ReadOnly))
            return Falla(tr("No se puede leer el paquete de instalación."), ErrorZatp::errorDiscoLectura);
        // The file name is the box's identifier. Compressed here because Compara and the import
        // take boxes in that form.
        leida.cajas.append({id, qCompress(fichero.readAll())});
    }
    leida.ficheros = QDir(m_adjuntos).entryList(QDir::Files | QDir::Hidden, QDir::Name);
    // Set only after everything has been read, so that a failure halfway leaves m_solucion as it
    // was and the folder is read again next time.
    m_solucion = leida;
    m_carpeta.clear();
    return true;
}

/// Puts boxes and files where the server keeps solutions.
bool InstaladorSolucion::Lleva()
{
    const QString que = tr("No se ha podido llevar %1 al servidor.").arg(m_solucion.sitio.nombre);
    if (!Empieza(tr("Se lleva la solución al servidor"), 0))
        return false;
    QList<ZCSitio*> sitios;
    unsigned short error = RemotoDevSitiosCargar(m_servidor, m_enganche, sitios);
    if (error != ErrorZatp::OK)
        return Falla(que, error);
    const auto otro = std::find_if(sitios.cbegin(), sitios.cend(),
                                   [this](const ZCSitio* s) { return s->nombre == m_solucion.sitio.nombre; });
    // Copied before the list is deleted, since the pointers in it are ours to free.
    const std::unique_ptr<ZCSitio> anterior(otro == sitios.cend() ? nullptr : new ZCSitio(**otro));
    qDeleteAll(sitios);
    if (anterior)
        return Renueva(*anterior);

    // On the server the solution is no longer a local one, so server name and local flag go from
    // the copy that is sent; m_solucion keeps its own.
    SitioImportado nueva = m_solucion;
    nueva.sitio.servidor.clear();
    nueva.sitio.estilo &= ~ZCSitio::esLocal;
    ZCSitio guardado;
    error = RemotoDevSitioImportarPaso2(m_servidor, m_enganche, m_adjuntos, nueva, guardado);
    if (error != ErrorZatp::OK)
        return FallaAlGuardar(que, error);
    // The server had no solution of this name, so its boxes all count as brought for GetNuevas.
    // m_guardadas stays empty.
    for (const auto& caja : qAsConst(m_solucion.cajas))
        m_traidas.append(caja.first);
    return true;
}

/// A box of the package, and what the server has of it.
struct InstaladorSolucion::Caja
{
    QString id, nombre;
    QByteArray datos; ///< empty when the server has it as it is here
    // Filled only for a box that will be replaced; Aparta writes it to disk.
    QByteArray datosAlli;
    quint32 buildAlli = 0;
    QDateTime fechaAlli, fecha;
    // Whether the server has the box in this same solution.
    bool esta = false;
    bool masNuevaAlli = false;

    bool SeSustituye() const { return esta && !datos.isEmpty(); }
};

bool InstaladorSolucion::Compara(QList<Caja>& cajas)
{
    // Nothing changes on the server during the comparison, so any failure here leaves it as it
    // was.
    QStringList desconocidas;
    for (const auto& mia : qAsConst(m_solucion.cajas)) {
        const QString que = tr("No se puede cambiar %1.").arg(mia.first);
        // It may have changes that are not saved yet, and the server would not mind.
        const ZCMapCaja* aqui = GetEstibador()->GetCaja(mia.first);
        if (aqui && aqui->EstaBloqueada() && aqui->GetSitio() && aqui->GetSitio()->servidor == m_servidor) {
            m_motivo = tr("%1 está abierto aquí para modificarlo. Guárdelo y deje de editarlo antes de instalar.")
                           .arg(aqui->GetNombre());
            return false;
        }
        Caja caja;
        caja.id = mia.first;
        QByteArray guardada;
        if (!Descomprime(mia.second, caja.datos))
            return Falla(que, ErrorZatp::errorDiscoLectura);
        const unsigned short error =
            RemotoDevCajaAbrir(m_servidor, m_enganche, m_solucion.sitio.nombre, caja.id, guardada);
        if (error == ErrorZatp::errorCajaDesconocida)
            desconocidas.append(caja.id);
        else if (error != ErrorZatp::OK)
            return Falla(que, error);
        else {
            ZCMapCaja nueva, alli;
            // Both headers are read before PonPorEncima, which may give the new box a higher build
            // and the present date. Otherwise the question would show that date, and masNuevaAlli
            // could not see that the stored box was newer.
            LeeCabecera(caja.datos, nueva);
            LeeCabecera(guardada, alli);
            caja.esta = true;
            caja.nombre = alli.GetNombre();
            caja.buildAlli = alli.GetBuild();
            caja.fechaAlli = alli.GetFechaBuild();
            caja.fecha = nueva.GetFechaBuild();
            caja.masNuevaAlli = alli.GetBuild() > nueva.GetBuild() || caja.fechaAlli > caja.fecha;
            // Equal boxes lose their data here, and with that they are neither saved nor put
            // aside. On a second attempt this also skips boxes saved in the first, unless somebody
            // has changed them since.
            if (PonPorEncima(caja.id, guardada, caja.datos))
                caja.datosAlli = guardada;
            else
                caja.datos.clear();
        }
        cajas.append(caja);
    }
    if (desconocidas.isEmpty())
        return true;
    // A box that this solution lacks may belong to another one on the same server, which a build
    // other than 0 tells. The answer is read by position, so it must have one build for each
    // identifier asked, in the same order.
    QStringList quienes;
    QList<unsigned int> builds;
    const unsigned short error = RemotoDevRefresh(m_servidor, m_enganche, desconocidas, quienes, builds);
    if (error != ErrorZatp::OK)
        return Falla(tr("No se puede cambiar %1.").arg(m_solucion.sitio.nombre), error);
    for (int i = 0; i < desconocidas.size(); ++i)
        if (builds.at(i) != 0) {
            m_motivo = tr("%1 está en otra solución de ese servidor.").arg(desconocidas.at(i));
            return false;
        }
    return true;
}

bool InstaladorSolucion::Pregunta(const ZCSitio& anterior, const QList<Caja>& cajas)
{
    // Without m_pregunta the answer is yes, and then Aparta keeps no copies either.
    if (!m_pregunta)
        return true;
    Existente existente{anterior.nombre, anterior.version, {}, {}};
    bool esta = false;
    for (const Caja& caja : cajas) {
        esta |= caja.esta;
        if (caja.SeSustituye())
            existente.sustituidas.append({caja.nombre, caja.fechaAlli, caja.fecha, caja.masNuevaAlli});
    }
    // When the stored solution has none of the package's boxes, it may be another one that only
    // shares the name, so the question lists its boxes. If one box is there, even an equal one,
    // this is left out.
    if (!esta) {
        bool puedeCrear = false;
        std::vector<std::unique_ptr<ZCMapCaja>> deAlli;
        const unsigned short error = RemotoDevSitioLoadDir(m_servidor, m_enganche, anterior.nombre, puedeCrear, deAlli);
        if (error != ErrorZatp::OK)
            return Falla(tr("No se puede cambiar %1.").arg(anterior.nombre), error);
        for (const auto& caja : deAlli)
            existente.ajenas.append(caja->GetNombre());
    }
    // Only new or equal boxes, in a solution that is known or empty, need no question.
    if ((existente.sustituidas.isEmpty() && existente.ajenas.isEmpty()) || m_pregunta(existente))
        return true;
    m_motivo = MotivoDelEstibador(ErrorZatp::errorCierreComando);
    return false;
}

bool InstaladorSolucion::Bloquea(const QList<Caja>& cajas, QStringList& bloqueadas)
{
    for (const Caja& caja : cajas) {
        // Equal boxes are locked too, so that they cannot change while the others are saved.
        if (!caja.esta)
            continue;
        QByteArray guardada;
        const unsigned short error =
            RemotoDevCajaLockAbrir(m_servidor, m_enganche, m_solucion.sitio.nombre, caja.id, caja.buildAlli, guardada);
        if (error != ErrorZatp::OK)
            return Falla(tr("No se puede cambiar %1.").arg(caja.id), error);
        // Noted before the build is checked, since Guarda must release this lock even when the
        // check fails.
        bloqueadas.append(caja.id);
        ZCMapCaja alli;
        // Between Compara and the lock somebody may have saved. Data of another build, or that
        // cannot be read, means that the user agreed to replace something else; empty data counts
        // as no change.
        if (!guardada.isEmpty() && (!LeeCabecera(guardada, alli) || alli.GetBuild() != caja.buildAlli)) {
            m_motivo = tr("Alguien acaba de guardar %1 en el servidor. Vuelva a intentarlo.").arg(caja.nombre);
            return false;
        }
    }
    return true;
}

/// What somebody has agreed to replace may hold changes of his own.
bool InstaladorSolucion::Aparta(const QList<Caja>& cajas, QStringList& ficheros)
{
    // The copy must name the server it came from, which the package's own data need not do.
    ZCSitio sitio(m_solucion.sitio);
    sitio.servidor = m_servidor;
    for (const Caja& caja : cajas) {
        if (!m_pregunta || !caja.SeSustituye())
            continue;
        QString ruta;
        if (!GuardaAparte(sitio, caja.id, caja.datosAlli, ruta))
            return Falla(
                tr("No se puede guardar en este equipo la versión de %1 que hay en el servidor.").arg(caja.nombre),
                ErrorZatp::errorDiscoEscritura);
        // The paths let Guarda delete the files again; the names are for telling the user.
        ficheros.append(ruta);
        m_apartadas.append(caja.nombre);
    }
    return true;
}

/// Nothing is saved before everything is locked.
bool InstaladorSolucion::Guarda(const QList<Caja>& cajas)
{
    QStringList bloqueadas, apartadas;
    // Copies are made only once the locks are held, so that datosAlli is still what the server
    // has.
    bool bien = Bloquea(cajas, bloqueadas) && Aparta(cajas, apartadas);
    for (int i = 0; bien && i < cajas.size(); ++i) {
        const Caja& caja = cajas.at(i);
        if (caja.datos.isEmpty())
            continue;
        // Boxes take the range from 10 to 70: with three of them the steps show 10, 30 and 50.
        // Skipped boxes count as well.
        bien = Empieza(tr("Se guarda %1").arg(caja.id), 10 + 60 * i / cajas.size());
        if (!bien)
            break;
        const unsigned short error =
            RemotoDevCajaGuardar(m_servidor, m_enganche, m_solucion.sitio.nombre, caja.id, true, caja.datos);
        bien = error == ErrorZatp::OK ||
               FallaAlGuardar(tr("No se ha podido guardar %1 en el servidor.").arg(caja.id), error);
        if (!bien)
            break;
        // Off the list, so that the loop below unlocks only what has not been saved: equal boxes,
        // and those left over after a failure.
        bloqueadas.removeOne(caja.id);
        m_guardadas.append(caja.id);
        if (!caja.esta)
            m_traidas.append(caja.id);
    }
    for (const QString& id : qAsConst(bloqueadas))
        RemotoDevCajaUnlock(m_servidor, m_enganche, id);
    // One confirmed save, even from an earlier call, or a doubtful one is enough to keep the
    // files, because a copy may then be the only one left of the replaced version.
    if (!bien && m_guardadas.isEmpty() && !m_dudosa) { // the server has them still
        for (const QString& ruta : qAsConst(apartadas))
            QFile::remove(ruta);
        m_apartadas.clear();
    }
    return bien;
}

bool InstaladorSolucion::Renueva(const ZCSitio& anterior)
{
    const QString solucion = m_solucion.sitio.nombre;
    QList<Caja> cajas;
    if (!Compara(cajas) || !Pregunta(anterior, cajas))
        return false;
    // With nothing to save no box is locked, but files and version are still brought up to date.
    const bool igual = std::all_of(cajas.cbegin(), cajas.cend(), [](const Caja& caja) { return caja.datos.isEmpty(); });
    bool bien = igual || Guarda(cajas);
    for (int i = 0; bien && i < m_solucion.ficheros.size(); ++i) {
        const QString& nombre = m_solucion.ficheros.at(i);
        // Files take the range from 70 to 90: with four of them 70, 75, 80 and 85.
        bien = Empieza(tr("Se guarda %1").arg(nombre), 70 + 20 * i / m_solucion.ficheros.size());
        if (!bien)
            break;
        const unsigned short error =
            RemotoDevSitioAdjuntarFile(m_servidor, m_enganche, solucion, nombre, QDir(m_adjuntos).filePath(nombre));
        bien = error == ErrorZatp::OK ||
               FallaAlGuardar(tr("No se ha podido guardar %1 en el servidor.").arg(nombre), error);
    }
    if (!bien || m_solucion.sitio.version == anterior.version)
        return bien;
    // Starts from what the server has and changes the version alone, so that its other settings
    // stay. It comes last, once boxes and files are there.
    ZCSitio sitio(anterior), guardado;
    sitio.version = m_solucion.sitio.version;
    const unsigned short error = RemotoDevSitioMod(m_servidor, m_enganche, sitio, guardado);
    return error == ErrorZatp::OK ||
           FallaAlGuardar(tr("No se ha podido guardar %1 en el servidor.").arg(solucion), error);
}

/// Makes the server run what it keeps.
bool InstaladorSolucion::Activa()
{
    const QString solucion = m_solucion.sitio.nombre;
    if (!Empieza(tr("Se instala %1").arg(solucion), 90))
        return false;
    InstalacionConsultada instalacion(m_servidor, m_enganche, solucion);
    instalacion.m_pregunta = m_confirma;
    instalacion.m_espera = m_espera;
    const unsigned short error = instalacion.Instala();
    // Saying no to the question and no to waiting give different codes, but the user reads the
    // same reason for both. Nothing is in doubt then, so m_dudosa is left alone.
    if (instalacion.SeHaRenunciado()) {
        m_error = error;
        m_motivo = MotivoDelEstibador(ErrorZatp::errorCierreComando);
        return false;
    }
    const QString que = tr("No se ha podido instalar %1.").arg(solucion);
    if (!instalacion.GetMotivo().isEmpty()) {
        m_error = error;
        m_motivo = que + QStringLiteral("\n\n") + instalacion.GetMotivo();
        return false;
    }
    // Before the server was told to install, a broken connection leaves no doubt; after that it
    // does, and FallaAlGuardar notes it.
    if (error != ErrorZatp::OK)
        return instalacion.EstaComoEstaba() ? Falla(que, error) : FallaAlGuardar(que, error);
    m_quitado = instalacion.GetQuitado();
    // The lists are filled anew from this installation, and only with instances of this solution,
    // since the answer may hold others.
    m_datos.clear();
    m_apps.clear();
    for (const ZCInstanciaDatos& instancia : instalacion.GetDatos())
        if (instancia.m_solucion == solucion)
            m_datos.append(instancia);
    for (const ZCInstanciaApp& instancia : instalacion.GetApps())
        if (instancia.m_solucion == solucion)
            m_apps.append(instancia);
    return true;
}

QList<ZCInstanciaApp> InstaladorSolucion::GetNuevas() const
{
    // m_traidas keeps growing over the attempts, so a box brought before a failure still counts as
    // new when a later call completes the installation.
    QList<ZCInstanciaApp> nuevas;
    for (const ZCInstanciaApp& instancia : m_apps)
        if (m_traidas.contains(instancia.m_idCaja))
            nuevas.append(instancia);
    return nuevas;
}
