/*
 * Keeps the records, index keys and object contents of one table in an SQL database, for the
 * length of one request. A write takes the record's lock, puts its object contents away, runs the
 * SQL and hands ZCAccesoDatos a CambioDeshacible with the old state, from which the change can be
 * undone. Some index changes leave locks of their own, which other requests look at before they
 * rely on a key. The counters for record numbers and content keys are worked on as copies and
 * reach the shared TablaGuardada through Confirma, to be called once the writes stand.
 */
#include "server/ZCServerTabla.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/TablaEstructura.h"
#include "core/process/EjecutaTrigger.h"
#include "core/process/ProgramaProceso.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesadorDatosFicha.h"
#include "core/records/NombraFicha.h"
#include "server/ComandosProcesos.h"
#include "server/Rechazo.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServidor.h"

// An index

zdir ZCServerIndice::Busca(EPosicionClave posicion, const QByteArray& clave, QByteArray* hallada) const
{
    const auto lee = [&](ZCConsulta&& fila) {
        if (!fila.Siguiente())
            return zdir(0);
        if (hallada)
            *hallada = fila.Bytes(0);
        return fila.Numero(1);
    };
    // The statements for the first and the last key have no place for a parameter, so the key is
    // bound for the other positions alone. Without a row the answer is 0, and hallada keeps what
    // it had.
    const QString& sql = m_indice.busca[posicion];
    return posicion == clPrimera || posicion == clUltima ? lee(ZCConsulta(m_acceso.GetConexion(), sql))
                                                         : lee(ZCConsulta(m_acceso.GetConexion(), sql, clave));
}

void ZCServerIndice::Recorre(const QByteArray& desde, const QByteArray& hasta,
                             const std::function<bool(const char* clave, zdir n)>& f) const
{
    // The walk ends early as soon as f gives false. The key pointer is good during the call to f,
    // which has to copy what it wants to keep.
    ZCConsulta filas(m_acceso.GetConexion(), m_indice.recorre, desde, hasta);
    while (filas.Siguiente())
        if (!f(filas.Bytes(0).constData(), filas.Numero(1)))
            return;
}

bool ZCServerIndice::Inserta(const QByteArray& clave, zdir n)
{
    // Asked before the row goes in: this is the lock that Quita leaves on a key taken out of a
    // unique index, and while another transaction holds it the key may still be needed again.
    if (m_indice.unico && m_acceso.GetTransaccion()) // it may come back to its former record
        m_acceso.GetServidor().transacciones.Libre(m_acceso.GetTransaccion(), CerraduraClave(m_indice.id, clave));
    if (ZCConsulta(m_acceso.GetConexion(), m_indice.inserta, clave, n).Afectadas() < 1)
        return false;
    // Until the transaction ends the new code may be taken back. CompruebaMaestros looks at this
    // lock before it lets a record point to the code.
    if (m_papel & Codigo && !m_acceso.EsDefinitivo())
        m_acceso.Bloquea(CerraduraCodigo(m_indice.id, clave));
    m_acceso.Deshacible({CambioDeshacible::ClavePuesta, m_indice.id, n, clave});
    return true;
}

bool ZCServerIndice::Quita(const QByteArray& clave, zdir n)
{
    if (ZCConsulta(m_acceso.GetConexion(), m_indice.quita, clave, n).Afectadas() < 1)
        return false;
    // Whoever wants to use this key again, or to count on nothing pointing to a master any more,
    // meets this lock until the removal is final. For an index that is neither unique nor Plural
    // nobody asks, so none is taken.
    if ((m_indice.unico || m_papel & Plural) && !m_acceso.EsDefinitivo())
        m_acceso.Bloquea(CerraduraClave(m_indice.id, clave));
    m_acceso.Deshacible({CambioDeshacible::ClaveQuitada, m_indice.id, n, clave});
    return true;
}

void ZCServerIndice::Vacia() { ZCConsulta(m_acceso.GetConexion(), m_indice.vacia); }

// A table

ZCServerTabla::ZCServerTabla(ZCAccesoDatos& acceso, TablaGuardada& guardada)
    : ZCTablaRegistros(guardada.tabla), m_acceso(acceso), m_guardada(guardada), m_ultimo(guardada.ultimo),
      m_contenido(guardada.contenido)
{
    m_indices.reserve(guardada.indices.size());
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    // The stored indices stand in the same order as those of the design, so position k joins the
    // two. An index is Plural when its first part is a field linked as cpMaestro or
    // cpIndirectoReal, since its keys then begin with what points to a master. One index can be
    // both Codigo and Plural, hence the bits.
    for (const IndiceGuardado& indice : guardada.indices) {
        const int k = int(m_indices.size());
        const ZCDisenoIndice* suyo = diseno->BuscaIndice(k);
        const ZCDisenoTabla::Campo* primero =
            suyo && !suyo->partes.isEmpty() ? diseno->BuscaCampo(suyo->partes.constFirst().campo) : nullptr;
        m_indices.emplace_back(acceso, indice,
                               (k == diseno->GetIndiceCodigo() ? ZCServerIndice::Codigo : 0) |
                                   (primero && (primero->enlace == cpMaestro || primero->enlace == cpIndirectoReal)
                                        ? ZCServerIndice::Plural
                                        : 0));
    }
}

ZCServerTabla::~ZCServerTabla() = default;

// The next request starts from these numbers. If the table goes away without this call, the
// numbers it had given out are free to be given again.
void ZCServerTabla::Confirma()
{
    m_guardada.ultimo = m_ultimo;
    m_guardada.contenido = m_contenido;
}

void ZCServerTabla::Bloquea(zdir n) { m_acceso.Bloquea(CerraduraFicha(m_guardada.id, n)); }

bool ZCServerTabla::EstaBloqueadaDesde(zdir n, quint64 momento) const
{
    return m_acceso.GetServidor().transacciones.HaCerradoDesde(m_acceso.GetTransaccion(),
                                                               CerraduraFicha(m_guardada.id, n), momento);
}

ZCIndiceOrdenado* ZCServerTabla::GetEntradas(int k) const
{
    return k >= 0 && k < int(m_indices.size()) ? &m_indices[size_t(k)] : nullptr;
}

QByteArray ZCServerTabla::LeeBytes(zdir n) const
{
    // Holds one record, the last one touched. A record that is not there is remembered as null
    // bytes, so asking again costs no query. Each write below has to renew the pair, and an undo
    // has to call OlvidaLeido, or old bytes would be served.
    if (m_leido.first != n)
        m_leido = {n, ::LeeBytes(m_acceso.GetConexion(), m_guardada.lee, n)};
    return m_leido.second;
}

bool ZCServerTabla::LeeAlmacenado(zdir n, ZCRegistro& registro) const
{
    const QByteArray bytes = LeeBytes(n);
    // Null bytes mean that there is no such record, and registro is then left as it came.
    if (bytes.isNull())
        return false;
    registro.Init(false);
    registro.SetDir(n);
    registro.SetBuffer(bytes);
    return true;
}

void ZCServerTabla::RecorreAlmacenados(const std::function<void(zdir n, const QByteArray& bytes)>& f) const
{
    ZCConsulta filas(m_acceso.GetConexion(), m_guardada.recorre);
    while (filas.Siguiente())
        f(filas.Numero(0), filas.Bytes(1));
}

zdir ZCServerTabla::AlmacenaNuevo(ZCRegistro& registro)
{
    const zdir n = m_ultimo + 1;
    // A counter that has gone round to 0 has no number left, as 0 stands for no record. Nothing
    // has been written or locked at this point.
    if (!n)
        return 0;
    m_ultimo = n;
    Bloquea(n);
    GuardaContenidos({}, &registro);
    ZCConsulta(m_acceso.GetConexion(), m_guardada.agrega, n, registro.GetBuffer());
    // Empty old bytes tell the undo that the record did not exist before.
    m_acceso.Deshacible({CambioDeshacible::Ficha, m_guardada.id, n, {}});
    m_leido = {n, registro.GetBuffer()};
    return n;
}

bool ZCServerTabla::Almacena(const ZCRegistro& registro)
{
    const zdir n = registro.GetDir();
    // The lock comes before anything is written, so a record in the hands of another transaction
    // ends the attempt with nothing to put right.
    Bloquea(n);
    const QByteArray viejo = LeeBytes(n);
    if (viejo.isNull())
        return false;
    GuardaContenidos(viejo, &registro);
    ZCConsulta(m_acceso.GetConexion(), m_guardada.guarda, registro.GetBuffer(), n);
    m_acceso.Deshacible({CambioDeshacible::Ficha, m_guardada.id, n, viejo});
    m_leido = {n, registro.GetBuffer()};
    return true;
}

void ZCServerTabla::GuardaSinReglas(const ZCRegistro& registro)
{
    // CambiaClaves needs both states of the record to replace the keys that differ. Unlike
    // Almacena, this takes no lock on the record and notes no old bytes for an undo.
    const ZCRegistro antes = registro.ComoEra();
    ZCConsulta(m_acceso.GetConexion(), m_guardada.guarda, registro.GetBuffer(), registro.GetDir());
    m_leido = {registro.GetDir(), registro.GetBuffer()};
    CambiaClaves(&antes, &registro);
    m_acceso.GetServidor().complejos.Cambiada(m_acceso.GetConexion(), m_guardada.id, registro.GetDir());
}

/// Of a record without a code and a name: what stands first in it, with the names of others.
static QString GetPrimerosCampos(ZCFicha& ficha)
{
    // Fields without length, objects and empty fields do not count towards the three, so the walk
    // goes on past them until it has three values or no more fields.
    constexpr int bastan = 3;
    const ZCMapObjeto* tabla = ficha.GetTabla();
    QStringList valores;
    for (int i = 0; i < ::NumeroCampos(tabla) && valores.size() < bastan; ++i) {
        const ZCMapObjeto* campo = ::GetCampo(tabla, i);
        if (!GetLongitudCampo(campo) || GetTipoCampo(campo) == tcObjeto || ficha.IsEmpty(i))
            continue;
        const QString nombre = GetNombreEnlazado(ficha, i);
        // A field without a linked name is shown as the calculator writes it, through a formula
        // made of # and the identifier of the field.
        const ZCFormula suyo(QLatin1Char('#') + campo->GetIdentificador().GetTexto());
        valores.append(nombre.isEmpty() ? ficha.GetCalculador()->Calcular(suyo).GetTexto() : nombre);
    }
    return valores.join(QLatin1String(", "));
}

QString ZCServerTabla::GetTextoFicha(zdir n) const
{
    ZCRegistro registro(GetDiseno());
    QString codigo, nombre;
    LeeAlmacenado(n, registro);
    registro.GetCampoCodigo(codigo);
    registro.GetCampoNombre(nombre);
    // Three attempts, from best to last: code and name, then the first filled fields, then the
    // bare number. Trimming takes off the blank that is left when one of the two is missing, so
    // code A1 without a name gives "A1".
    QString texto = (codigo + QLatin1Char(' ') + nombre).trimmed();
    if (texto.isEmpty()) {
        ZCServerFicha ficha(m_acceso, registro.GetTabla());
        PonLeida(ficha, n, registro.GetBuffer());
        texto = GetPrimerosCampos(ficha);
    }
    return texto.isEmpty() ? QString::number(n) : texto;
}

bool ZCServerTabla::Elimina(zdir n)
{
    Bloquea(n);
    const QByteArray viejo = LeeBytes(n);
    if (viejo.isNull())
        return false;
    GuardaContenidos(viejo, nullptr);
    // The update that follows only ever raises the stored counter: with 10 stored, erasing record
    // 12 makes it 12, and erasing record 7 leaves it at 10.
    ZCConsulta(m_acceso.GetConexion(), m_guardada.borra, n);
    // Nobody gets its number again.
    ZCConsulta(m_acceso.GetConexion(), QStringLiteral("UPDATE tablas SET ultimo=? WHERE id=? AND ultimo<?"), n,
               m_guardada.id, n);
    m_acceso.Deshacible({CambioDeshacible::Ficha, m_guardada.id, n, viejo});
    m_leido = {n, {}};
    return true;
}

// Contents

QString ZCServerTabla::NuevaClaveContenido(const QString& prefijo)
{
    static const char cifras[] = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
    // The closing zero of the string is not a digit, which leaves 62. Counter 62 is written as
    // 00010, and counter 61 as 0000z.
    constexpr int base = sizeof cifras - 1;
    quint64 n = ++m_contenido;
    QString numero(5, QLatin1Char('0'));
    for (int i = numero.size(); i-- > 0; n /= base)
        numero[i] = QLatin1Char(cifras[n % base]);
    // Something left over after five digits means that the counter has reached 62 to the fifth,
    // 916132832. Cutting it off would repeat a key already given, so the write is refused.
    if (n)
        throw Rechazo{ErrorZatp::errorDiscoEscritura};
    return prefijo + numero;
}

// Compares the content keys of the old and the new record field by field. For a new record viejo
// is empty and contents are only added; for an erased one nuevo is null and they are only given
// up. A field with the same key in both is left alone.
void ZCServerTabla::GuardaContenidos(const QByteArray& viejo, const ZCRegistro* nuevo)
{
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    ZCRegistro antes(diseno);
    antes.SetBuffer(viejo);
    ZCConexion& conexion = m_acceso.GetConexion();
    for (int i = 0; i < diseno->NumeroCampos(); ++i) {
        if (!diseno->GetCampo(i).EsObjeto())
            continue;
        QString clave, anterior;
        antes.GetCampo(i, anterior);
        if (nuevo)
            nuevo->GetCampo(i, clave);
        if (clave == anterior)
            continue;
        const ZCCampoObjeto* objeto = nuevo ? nuevo->GetCampoObjeto(diseno->GetCampo(i).id) : nullptr;
        if (objeto && !clave.isEmpty()) {
            ZCConsulta(conexion, QStringLiteral("INSERT INTO contenidos (tabla, clave, datos) VALUES (?, ?, ?)"),
                       m_guardada.id, clave,
                       QByteArray(objeto->GetContenido().data(), int(objeto->GetContenido().size())));
            // Stored together with the content that used it, so that the counter in the database
            // does not fall behind the keys in use.
            ZCConsulta(conexion, QStringLiteral("UPDATE tablas SET contenido=? WHERE id=?"), m_contenido,
                       m_guardada.id);
            m_acceso.Deshacible({CambioDeshacible::ContenidoPuesto, m_guardada.id, 0, clave.toLatin1()});
        }
        if (anterior.isEmpty())
            continue;
        // With a transaction still open the old content stays in its row, marked with the number
        // of that transaction, because an undo needs it back. When the write is final there is
        // nothing to go back to and the row goes at once.
        if (m_acceso.EsDefinitivo()) {
            ZCConsulta(conexion, QStringLiteral("DELETE FROM contenidos WHERE tabla=? AND clave=?"), m_guardada.id,
                       anterior);
        } else {
            ZCConsulta(conexion, QStringLiteral("UPDATE contenidos SET muerto=? WHERE tabla=? AND clave=?"),
                       m_acceso.GetTransaccion(), m_guardada.id, anterior);
            m_acceso.Deshacible({CambioDeshacible::ContenidoQuitado, m_guardada.id, 0, anterior.toLatin1()});
        }
    }
}

// An empty key is no failure: the field gets an object with empty content. False means that the
// record could not make an object for this field.
bool ZCServerTabla::CargaObjeto(ZCRegistro& registro, const ZCIdentificadorPrimario& campo) const
{
    QString clave;
    registro.GetCampo(registro.GetDiseno().PosicionCampo(campo), clave);
    const QByteArray contenido =
        clave.isEmpty() ? QByteArray() : LeeContenido(m_acceso.GetConexion(), m_guardada.id, clave);
    ZCCampoObjeto* valor = registro.NewCampoObjeto(campo);
    if (!valor)
        return false;
    valor->SetContenido(ZCBuffer(contenido));
    // Comes after the content has been set, so that a value just loaded does not pass for one
    // changed by the user.
    valor->SetModified(false);
    return true;
}

// Other tables

/// The triggers run inside the write that sets them off, and are undone with it.
class ZCServerTabla::Triggers : public Disparador
{
public:
    Triggers(ZCAccesoDatos& acceso, const ZCMapObjeto* tabla) : m_procesador(acceso, new ZCServerFicha(acceso, tabla))
    {
        m_procesador.InitObjetoMain(tabla); // whose variables are theirs
    }

    bool Ejecuta(const ZCMapObjeto* trigger, ZCRegistro* registro) override
    {
        // Lives until the method returns, so the run of the trigger and the check after it both
        // fall within it.
        const ProgramaProceso::Nivel nivel(false);
        const bool bien = EjecutaTrigger(m_procesador, trigger, registro);
        // One that has been cut off, or sets itself off without end, has done half of its work.
        if (ProgramaProceso::Este().EstaAgotado() || !m_procesador.m_fallo.isEmpty())
            throw Rechazo{ErrorZatp::errorProceso, MotivoDeProceso(m_procesador)};
        return bien;
    }

private:
    ZCProcesadorDatosFicha m_procesador;
};

// The transaction number is not needed, since the triggers work through the ZCAccesoDatos of the
// request, which knows its own.
std::unique_ptr<ZCTablaRegistros::Disparador> ZCServerTabla::CreaDisparador(unsigned int)
{
    return std::make_unique<Triggers>(m_acceso, GetTabla());
}

std::unique_ptr<ZCFicha> ZCServerTabla::CreaFicha(const ZCIdentificadorRef& tabla)
{
    return std::unique_ptr<ZCFicha>(m_acceso.NuevaFicha(tabla));
}

// Gives the value after the step: a variable at 7 becomes 8, and 8 is what the caller gets. If it
// cannot be read, nothing is written.
bool ZCServerTabla::SiguienteContador(const ZCIdentificadorRef& variable, ZCDato& valor)
{
    if (!m_acceso.GetVariable(variable, -1, valor))
        return false;
    valor.SetValor(valor.GetValor() + ZCDecimal(1));
    return m_acceso.SetVariable(variable, -1, valor);
}
