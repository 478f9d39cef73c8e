/*
 * Serves those who build solutions: lists, creates, changes, deletes, exports and imports them,
 * and opens, locks, saves and deletes boxes. The LeeValor functions take a request's values off
 * the link, the Exige functions refuse with a Rechazo whoever lacks the right, and the commands
 * then work on the server's store of boxes and answer through Responde or RespondeCon. Edit locks
 * belong to sessions, so a command that a lock could hinder first drops one whose program has
 * vanished.
 */
#include "server/ComandosDesarrollo.h"

#include "core/protocol/BloquesFichero.h"
#include "server/ZCServidor.h"

#include <QDir>

namespace {

// A read-only session gets past the first test for seeing and exporting alone, whatever its user
// may do otherwise. The user's own flags for this solution must then share a bit with permiso.
void ExigeCaja(ZCPeticion& peticion, const QString& sitio, ZUserGroup::SolutionFlag permiso)
{
    if (peticion.sesion->soloLee && permiso != ZUserGroup::SolutionFlagView &&
        permiso != ZUserGroup::SolutionFlagExport)
        throw Rechazo{ErrorZatp::errorNoAutorizado};
    peticion.servidor.cajas.GetSitio(sitio);
    if (!(peticion.servidor.usuarios.PermisosSolucion(peticion.sesion->usuario, sitio) & permiso))
        throw Rechazo{ErrorZatp::errorNoAutorizado};
}

void ExigeCaja(ZCPeticion& peticion, ZUserGroup::EMarca marca)
{
    if (peticion.sesion->soloLee || !peticion.servidor.usuarios.TieneMarca(peticion.sesion->usuario, marca))
        throw Rechazo{ErrorZatp::errorNoAutorizado};
}

/// Sends a file whose existence has been seen. One that fails on the way ends the link: nothing else would tell.
void EnviaFichero(ZCZatpBlockingSocket& socket, const QString& path)
{
    QFile fichero(path);
    if (!fichero.open(QIODevice::ReadOnly) || !EnviaBloques(socket, fichero))
        throw ZCSocketException(&socket);
}

/// Takes the edit lock from a program that has vanished with it.
void SueltaAbandonada(ZCPeticion& peticion, const QString& caja)
{
    if (const Sesion quien = peticion.servidor.cajas.QuienBloquea(caja))
        peticion.servidor.sesiones.CierraSiAbandonada(quien);
}

/// Null when nobody edits it, or only a program that has vanished.
Sesion QuienEdita(const ZCPeticion& peticion, const QString& caja)
{
    // Only looks and closes no session, unlike SueltaAbandonada, so that listing and refreshing
    // change no lock.
    const Sesion quien = peticion.servidor.cajas.QuienBloquea(caja);
    return quien && !quien->EstaAbandonada() ? quien : nullptr;
}

/// "" for the session itself and for nobody.
QString QuienLaTiene(ZCPeticion& peticion, const Sesion& quien)
{
    ZUser usuario;
    return quien && quien != peticion.sesion && peticion.servidor.usuarios.Busca(quien->usuario, usuario)
               ? usuario.m_nombre
               : QString();
}

} // namespace

// The blocks are taken off the link in any case, for what follows them could not be read
// otherwise. A refused request, or a temporary file that does not open, only means a null target.
// That is why RecibeBloques stands first in the && chain: with abierto before it, a failed open
// would leave the blocks unread. One block may have up to 256 << 20 = 268435456 bytes.
void LeeValor(ZCPeticion& peticion, FicheroRecibido& recibido)
{
    constexpr quint32 maximoBloque = 256 << 20;
    if (peticion.GetNegado()) {
        RecibeBloques(peticion.enlace, nullptr, maximoBloque);
        return;
    }
    peticion.SetMaximo(ZCPeticion::sinMaximo);
    recibido.fichero = std::make_shared<QTemporaryFile>(peticion.servidor.carpeta + QStringLiteral("/recibido.XXXXXX"));
    const bool abierto = recibido.fichero->open();
    recibido.entero = RecibeBloques(peticion.enlace, abierto ? recibido.fichero.get() : nullptr, maximoBloque) &&
                      abierto && recibido.fichero->flush();
    // The file outlives its closing: QTemporaryFile removes it when the last holder of the shared
    // pointer goes.
    recibido.fichero->close();
}

void LeeValor(ZCPeticion& peticion, CajasPedidas& pedidas)
{
    if (peticion.SiNo(0))
        peticion.enlace.ReadResponse(pedidas.cajas);
}

// Reads in the order in which SitioImportarPaso1 writes: the solution, a count with id and bytes
// of each box, a count with name and blocks of each file. Change both together. An id that comes
// twice keeps the later bytes, as cajas[id] finds the same entry.
void LeeValor(ZCPeticion& peticion, SolucionRecibida& recibida)
{
    quint32 n = 0;
    peticion.enlace.ReadResponse(recibida.sitio);
    for (peticion.enlace.ReadResponse(n); n > 0; --n) {
        QString id;
        peticion.enlace.ReadResponse(id);
        peticion.enlace.ReadResponse(recibida.cajas[id]);
    }
    for (peticion.enlace.ReadResponse(n); n > 0; --n) {
        QString nombre;
        peticion.enlace.ReadResponse(nombre);
        LeeValor(peticion, recibida.ficheros[nombre]);
    }
}

void ExigeCrearSoluciones(ZCPeticion& peticion) { ExigeCaja(peticion, ZUserGroup::CreaSoluciones); }

void ExigeEditarSolucion(ZCPeticion& peticion)
{
    ExigeCaja(peticion, peticion.Parametro(0), ZUserGroup::SolutionFlagEdit);
}

// The box id decides which right is asked for: Edit for a box that the store knows, Create for one
// that it does not.
void ExigeGuardarCaja(ZCPeticion& peticion)
{
    ExigeCaja(peticion, peticion.Parametro(0),
              peticion.servidor.cajas.BuscaCaja(peticion.Parametro(1)) ? ZUserGroup::SolutionFlagEdit
                                                                       : ZUserGroup::SolutionFlagCreate);
}

// Solutions

QList<ZCSitio> GetSitiosVisibles(ZCPeticion& peticion)
{
    QList<ZCSitio> visibles;
    for (const ZCSitio& sitio : peticion.servidor.cajas.GetSitios())
        if (peticion.servidor.usuarios.PermisosSolucion(peticion.sesion->usuario, sitio.nombre) &
            ZUserGroup::SolutionFlagView)
            visibles.append(sitio);
    return visibles;
}

void SitiosCargar(ZCPeticion& peticion) { peticion.Responde(GetSitiosVisibles(peticion)); }

void SitiosCrear(ZCPeticion& peticion, const ZCSitio& sitio)
{
    const ZCSitio creado = peticion.servidor.cajas.CreaSitio(sitio);
    peticion.servidor.usuarios.EntregaSolucion(peticion.sesion->usuario, creado.nombre);
    peticion.Responde(creado);
}

void SitioMod(ZCPeticion& peticion, const ZCSitio& sitio)
{
    ExigeCaja(peticion, sitio.nombre, ZUserGroup::SolutionFlagEdit);
    peticion.Responde(peticion.servidor.cajas.ModificaSitio(sitio));
}

// The empty second argument stands for the whole solution, where CajaDel names one box. Locks are
// loosened only after that test, so that a refused deletion closes nobody's session.
void SitioDel(ZCPeticion& peticion)
{
    ExigeCaja(peticion, ZUserGroup::BorraSoluciones);
    peticion.servidor.instancias.RechazaSiInstalada(peticion.Parametro(0), QString());
    for (const ZCAlmacenCajas::Caja& caja : peticion.servidor.cajas.GetCajas(peticion.Parametro(0)))
        SueltaAbandonada(peticion, caja.id);
    peticion.servidor.cajas.BorraSitio(peticion.Parametro(0));
}

// Locks and names are looked up before the reply and captured by value, so that writing it touches
// no session. A box that the asking session edits itself goes out as locked with an empty name.
void SitioLoadDir(ZCPeticion& peticion)
{
    const QString sitio = peticion.Parametro(0);
    ExigeCaja(peticion, sitio, ZUserGroup::SolutionFlagView);
    const ZCAlmacenCajas& almacen = peticion.servidor.cajas;
    const bool crea =
        peticion.servidor.usuarios.PermisosSolucion(peticion.sesion->usuario, sitio) & ZUserGroup::SolutionFlagCreate;
    struct Fila
    {
        QByteArray cabecera;
        bool bloqueada;
        QString quien;
    };
    QList<Fila> filas;
    for (const ZCAlmacenCajas::Caja& caja : almacen.GetCajas(sitio)) {
        const Sesion quien = QuienEdita(peticion, caja.id);
        filas.append({caja.cabecera, quien != nullptr, QuienLaTiene(peticion, quien)});
    }
    peticion.RespondeCon([crea, filas](ZCZatpBlockingSocket& s) {
        s.AddToEnvio(crea, 1);
        s.AddToEnvio(quint32(filas.size()));
        for (const Fila& fila : filas) {
            s.AddToEnvio(fila.cabecera);
            s.AddToEnvio(fila.bloqueada, 1);
            s.AddToEnvio(fila.quien);
        }
    });
}

// The lists are copied now, but boxes and files are read one by one while sending, so that a big
// solution need not lie in memory at once.
void SitioImportarPaso1(ZCPeticion& peticion)
{
    const QString nombre = peticion.Parametro(0);
    ExigeCaja(peticion, nombre, ZUserGroup::SolutionFlagExport);
    ZCAlmacenCajas& almacen = peticion.servidor.cajas;
    peticion.RespondeCon([&almacen, sitio = almacen.GetSitio(nombre), cajas = almacen.GetCajas(nombre),
                          ficheros = almacen.GetAdjuntos(nombre)](ZCZatpBlockingSocket& s) {
        s.AddToEnvio(sitio);
        s.AddToEnvio(quint32(cajas.size()));
        for (const ZCAlmacenCajas::Caja& caja : cajas) {
            s.AddToEnvio(caja.id);
            s.AddToEnvio(almacen.Lee(caja.id));
        }
        s.AddToEnvio(quint32(ficheros.size()));
        // The count has gone out by now, so a file that has vanished since the listing cannot be
        // left out: EnviaFichero then ends the link.
        for (const QString& fichero : ficheros) {
            s.AddToEnvio(fichero);
            EnviaFichero(s, almacen.GetPathAdjunto(sitio.nombre, fichero));
        }
    });
}

// Only paths go to the store. The temporary files behind them last as long as recibida, so
// CreaSitio must have finished with them when it returns.
void SitioImportarPaso2(ZCPeticion& peticion, const SolucionRecibida& recibida)
{
    QMap<QString, QString> ficheros;
    for (auto it = recibida.ficheros.begin(); it != recibida.ficheros.end(); ++it)
        ficheros.insert(it.key(), it->GetPath());
    const ZCSitio creado = peticion.servidor.cajas.CreaSitio(recibida.sitio, recibida.cajas, ficheros);
    peticion.servidor.usuarios.EntregaSolucion(peticion.sesion->usuario, creado.nombre);
    peticion.Responde(creado);
}

// Boxes

void CajaAbrir(ZCPeticion& peticion)
{
    ExigeCaja(peticion, peticion.Parametro(0), ZUserGroup::SolutionFlagView);
    // Lee takes an id alone. The right was asked for the solution, so the box is first looked up
    // with both.
    const ZCAlmacenCajas::Caja caja = peticion.servidor.cajas.GetCaja(peticion.Parametro(0), peticion.Parametro(1));
    peticion.Responde(peticion.servidor.cajas.Lee(caja.id));
}

// Parameter 2 is the build that the client already holds, 0 for none. If he has 7 and 7 is stored,
// the reply is just the flag 0; if 8 is stored, it is the flag 1 and the contents.
void CajaLockAbrir(ZCPeticion& peticion)
{
    ExigeCaja(peticion, peticion.Parametro(0), ZUserGroup::SolutionFlagEdit);
    ZCAlmacenCajas& almacen = peticion.servidor.cajas;
    // Only the id is kept from this look: the build is asked for again behind the lock, as another
    // session may save until then.
    const QString id = almacen.GetCaja(peticion.Parametro(0), peticion.Parametro(1)).id;
    const quint32 build = peticion.Numero(2);
    SueltaAbandonada(peticion, id);
    almacen.Bloquea(id, peticion.sesion);
    // From here on nobody else saves it.
    const bool actual = build && build == almacen.GetCaja(peticion.Parametro(0), id).build;
    const QByteArray datos = actual ? QByteArray() : almacen.Lee(id);
    peticion.RespondeCon([actual, datos](ZCZatpBlockingSocket& s) {
        s.AddToEnvio(!actual, 1);
        if (!actual)
            s.AddToEnvio(datos);
    });
}

// Saves before it unlocks, so that nobody else can take the box in between. Parameter 2 says
// whether editing ends here.
void CajaGuardar(ZCPeticion& peticion, const QByteArray& comprimida)
{
    const QString sitio = peticion.Parametro(0);
    const QString id = peticion.Parametro(1);
    ZCAlmacenCajas& almacen = peticion.servidor.cajas;
    almacen.Guarda(sitio, id, comprimida, peticion.sesion);
    if (peticion.SiNo(2))
        almacen.Desbloquea(id, peticion.sesion);
}

void CajaUnlock(ZCPeticion& peticion) { peticion.servidor.cajas.Desbloquea(peticion.Parametro(0), peticion.sesion); }

void CajaDel(ZCPeticion& peticion)
{
    ExigeCaja(peticion, peticion.Parametro(0), ZUserGroup::SolutionFlagDelete);
    peticion.servidor.instancias.RechazaSiInstalada(peticion.Parametro(0), peticion.Parametro(1));
    SueltaAbandonada(peticion, peticion.Parametro(1));
    peticion.servidor.cajas.Borra(peticion.Parametro(0), peticion.Parametro(1));
}

// Parameter 0 also told LeeValor whether a list follows, so both must test the same flag. The two
// lists of the reply run side by side in the order asked for. A box that is free or the session's
// own has "" in the first; an unknown one has build 0 in the second and so keeps its place.
void RefreshDesarrollo(ZCPeticion& peticion, const CajasPedidas& pedidas)
{
    if (!peticion.SiNo(0))
        return;
    QStringList quienes;
    QList<unsigned int> builds;
    for (const QString& id : pedidas.cajas) {
        const std::optional<ZCAlmacenCajas::Caja> caja = peticion.servidor.cajas.BuscaCaja(id);
        quienes << QuienLaTiene(peticion, QuienEdita(peticion, id));
        builds << (caja ? caja->build : 0);
    }
    peticion.Responde(quienes, builds);
}

// Attached files

void SitioAdjuntarFile(ZCPeticion& peticion, const QString& nombre, const FicheroRecibido& recibido)
{
    peticion.servidor.cajas.Adjunta(peticion.Parametro(0), nombre, recibido.GetPath());
}

void LoadFicheroAdjunto(ZCPeticion& peticion)
{
    ExigeCaja(peticion, peticion.Parametro(0), ZUserGroup::SolutionFlagView);
    const QString path = peticion.servidor.cajas.GetPathAdjunto(peticion.Parametro(0), peticion.Parametro(1));
    if (!QFile::exists(path))
        throw Rechazo{ErrorZatp::errorNoExiste};
    peticion.RespondeCon([path](ZCZatpBlockingSocket& s) { EnviaFichero(s, path); });
}
