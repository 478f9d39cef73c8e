#include "core/model/FlujoConPassword.h"
#include "core/model/Marcas.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"

#include <QScopedValueRollback>

#include <algorithm>

// A box on a stream: header, shared resources, password, objects, folders, bank. Every writer writes the current
// format; what a format added is read only from boxes of that format or a later one.

namespace {

constexpr quint16 magicCaja = 0xCA1A;
constexpr quint32 versionFlujoMinima = QDataStream::Qt_4_0;

enum EFormato : quint8 {
    formatoCarpetas = 1,
    formatoBuild = 2,
    formatoFechaBuild = 3,
    formatoIconos = 4,
    formatoPassword = 5,
    formatoBank = 6,
    formatoAlias = 7,
    formatoBankMarcado = 8, ///< the files of the bank tell which of them go to the client's disk
    formatoActual = formatoBankMarcado
};

/// The file of the bank that holds the marks of tables, fields and variables. People never see it: it is taken out of
/// the bank when the box is read.
const auto ficheroMarcas = QStringLiteral(".marcas");

} // namespace

bool ZCMapCaja::LeeCabecera(QDataStream& s, quint8& formato)
{
    quint16 magic = 0;
    quint32 version = 0;
    s >> magic;
    if (magic != magicCaja)
        return false;
    s >> version >> formato;
    if (version < versionFlujoMinima || version > quint32(s.version()) || formato > formatoActual)
        return false;
    s.setVersion(int(version));

    s >> m_id;
    if (formato >= formatoAlias)
        s >> m_alias;
    GetEstibador()->OnCajaIdentificada(this);
    if (formato >= formatoBuild)
        s >> m_build;
    if (formato >= formatoFechaBuild)
        m_fechaBuild = LeeFechaHora(s);
    s >> m_nombre >> m_version >> m_reservado >> m_comentarios;
    if (formato >= formatoIconos)
        s >> m_icono32 >> m_icono64;
    LeeLista(s, m_idHeredadas);
    LeeLista(s, m_nombreHeredadas);
    LeeLista(s, m_versionHeredadas);
    return s.status() == QDataStream::Ok;
}

bool ZCMapCaja::LoadBinaryInfoDir(QDataStream& s)
{
    quint8 formato = 0;
    if (!LeeCabecera(s, formato))
        return false;
    AjustaTipoCajaFromID();
    return true;
}

void ZCMapCaja::SaveBinaryInfoDir(QDataStream& s) const
{
    s.setVersion(VersionFlujo);
    s << magicCaja << qint32(s.version()) << quint8(formatoActual);
    s << m_id << m_alias << m_build << m_fechaBuild << m_nombre << m_version << m_reservado << m_comentarios;
    s << m_icono32 << m_icono64 << m_idHeredadas << m_nombreHeredadas << m_versionHeredadas;
}

/// While it lives the box can be changed, whoever holds its lock: what is read marks it modified.
struct ZCMapCaja::Editable
{
    explicit Editable(ZCMapCaja& c) : caja(c), bloqueada(c.m_bloqueada.exchange(true)) {}
    ~Editable() { caja.SetBloqueada(bloqueada); }

    ZCMapCaja& caja;
    const bool bloqueada;
};

bool ZCMapCaja::LoadBinary(QDataStream& s)
{
    delete m_info.exchange(nullptr);
    const Editable editable(*this);
    if (!LeeTodo(s))
        return false;
    PonMarcas(*this, m_bank.SacaFichero(ficheroMarcas));
    return true;
}

bool ZCMapCaja::LeeTodo(QDataStream& s)
{
    quint8 formato = 0;
    if (!LeeCabecera(s, formato))
        return false;
    s >> m_paletas >> m_fuentes;
    LeeLista(s, m_idiomas);
    if (formato >= formatoPassword) {
        QByteArray relleno;
        s >> relleno >> m_password >> relleno;
    }
    if (s.status() != QDataStream::Ok)
        return false;

    bool hayObjetos = false;
    {
        const QScopedValueRollback<bool> vaciando(m_vaciando, true);
        hayObjetos = ZCContenedorMapObjetos::LoadBinary(s) && s.status() == QDataStream::Ok;
    }
    m_recientes.clear();
    if (!hayObjetos)
        return false;
    if (formato < formatoCarpetas)
        return true;
    if (!m_proyecto.LoadBinary(s) || (formato >= formatoBank && !m_bank.LoadBinary(s)))
        return false;
    if (m_bank.GetNombre() != m_id) {
        m_bank.SetNombre(m_id);
        m_bank.SetModified();
    }
    if (formato < formatoBankMarcado)
        m_bank.MigracionFormato8_MarcarItemsSalvablesOnDiskClient();
    return true;
}

void ZCMapCaja::SaveBinary(QDataStream& s) const
{
    SaveBinaryInfoDir(s);
    s << m_paletas << m_fuentes << m_idiomas;

    // The digest stands between two fillers whose length and bytes come from the time.
    const QTime ahora = QTime::currentTime();
    s << EncriptaPassword(ahora.toString(QStringLiteral("HH:mm:ss"))).left(ahora.hour() + 3);
    s << m_password;
    s << EncriptaPassword(ahora.toString(QStringLiteral("zzz"))).left(ahora.second() + 3);

    ZCContenedorMapObjetos::SaveBinary(s);
    m_proyecto.SaveBinary(s);
    const QByteArray marcas = TextoMarcas(*this);
    ZCBankFile fichero(nullptr);
    fichero.SetNombre(ficheroMarcas);
    fichero.SetFechaHora(m_fechaBuild);
    fichero.SetContenido(marcas);
    m_bank.SaveBinary(s, marcas.isEmpty() ? nullptr : &fichero);
}

QByteArray FlujoConPassword(const QByteArray& flujo, const ZCMapCaja& caja)
{
    quint16 magic = 0;
    quint32 version = 0;
    quint8 formato = 0;
    QDataStream(flujo) >> magic >> version >> formato;
    QDataStream s(flujo);
    ZCMapCaja cabecera;
    if (formato < formatoActual || !cabecera.LoadBinaryInfoDir(s))
        return {};
    QMap<QString, QFont> fuentes;
    QList<QLocale> idiomas;
    QByteArray relleno, suya;
    s >> cabecera.GetPaletas() >> fuentes;
    LeeLista(s, idiomas);
    s >> relleno;
    const int desde = int(s.device()->pos());
    s >> relleno;
    QDataStream escribe(&suya, QIODevice::WriteOnly);
    escribe << caja.GetPassword().toLatin1();
    return s.status() == QDataStream::Ok ? flujo.left(desde) + suya + flujo.mid(int(s.device()->pos())) : QByteArray();
}

// The header with the objects that a task of the server can run: tables, and processes that work on no record.

bool ZCMapCaja::LoadBinaryInfoDir_AndMapObjetosParaTareas(QDataStream& s)
{
    if (!LoadBinaryInfoDir(s))
        return false;
    const Editable editable(*this);
    constexpr int bytesMinimos = 2 + 4 + 4;
    for (qint32 n = LeeCuenta<qint32>(s, bytesMinimos); n > 0; --n) {
        EMITipoMapObjeto kind = moNinguno;
        ZCIdentificadorPrimario id;
        ZCStringsMapIdiomas nombres;
        s >> kind >> id >> nombres.textos;
        if (s.status() != QDataStream::Ok || !EsTipoValidoParaContenerlo(kind))
            return false;
        ZCMapObjeto* objeto = NewObjeto(kind);
        objeto->SetIdentificadorOnly(id, true);
        objeto->SetNombres(nombres);
    }
    return s.status() == QDataStream::Ok;
}

void ZCMapCaja::SaveBinaryInfoDir_AndMapObjetosParaTareas(QDataStream& s) const
{
    SaveBinaryInfoDir(s);
    QList<const ZCMapObjeto*> objetos;
    GetObjetos(moTabla, objetos);
    GetObjetosSegunOrigen(moProceso, odNinguno, ZCIdentificadorRef(), objetos);
    objetos.erase(
        std::remove_if(objetos.begin(), objetos.end(), [](const ZCMapObjeto* o) { return o->TieneEstilo(eoPrivado); }),
        objetos.end());
    s << qint32(objetos.count());
    for (const ZCMapObjeto* objeto : qAsConst(objetos))
        s << objeto->GetTipo() << objeto->GetIdentificador() << objeto->GetNombres().textos;
}

ZCMapCaja::ECajaTipo ZCMapCaja::GetTipoCajaFromID(const QString& id)
{
    return id.endsWith(QLatin1Char('d')) ? cajaDatos : cajaAplicacion;
}

void ZCMapCaja::AjustaTipoCajaFromID() { m_tipo = GetTipoCajaFromID(m_id); }
