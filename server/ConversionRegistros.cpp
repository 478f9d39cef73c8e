/*
 * Rewrites stored records from an old table layout to the present one and keeps in `conservados`
 * what the new fields cannot hold. LeeDiseno restores the old layout, Convierte carries each field
 * across and updates the record's map of kept values, and EscribeConservados stores the difference
 * between that map before and after. A kept value counts only while its field still reads as
 * `queda`; otherwise the record wins. Rows with n=0 speak of the field itself, so the clean-up of
 * rows without a record has to spare them.
 */
#include "server/ConversionRegistros.h"

#include "core/formula/ResultadoFormula.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/records/ValorCampo.h"
#include "core/values/Flujo.h"
#include "server/Aparcado.h"
#include "server/ZCBaseDatos.h"

#include <QDataStream>

DisenoGuardadoTabla LeeDiseno(const QByteArray& bytes)
{
    DisenoGuardadoTabla diseno;
    QDataStream s(bytes);
    s.setVersion(VersionFlujo);
    // No count is stored, so fields are read until the bytes run out; the status ends the loop
    // when a read fails earlier.
    while (!s.atEnd() && s.status() == QDataStream::Ok) {
        CampoGuardado campo;
        QByteArray nombre;
        s >> nombre >> campo.tipo >> campo.longitud >> campo.decimales >> campo.signo;
        campo.nombre = QString::fromLatin1(nombre);
        diseno.append(campo);
    }
    return diseno;
}

// The order of the members is the stored format and must stay that of LeeDiseno, or layouts
// already saved would be misread.
QByteArray EscribeDiseno(const DisenoGuardadoTabla& diseno)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    for (const CampoGuardado& campo : diseno)
        s << campo.nombre.toLatin1() << campo.tipo << campo.longitud << campo.decimales << campo.signo;
    return bytes;
}

CampoGuardado GetGuardado(const ZCDisenoTabla::Campo& campo)
{
    return {campo.id.GetTexto(), campo.tipo, campo.longitud, campo.decimales, campo.signo};
}

// Fields of length 0 take no part, so an index here is not one in the table: lengths 4, 0, 2 give
// two entries, the last at index 1 instead of 2. The conversion therefore matches fields by name.
DisenoGuardadoTabla GetDisenoGuardado(const ZCDisenoTabla& tabla)
{
    DisenoGuardadoTabla diseno;
    for (int i = 0; i < tabla.NumeroCampos(); ++i)
        if (tabla.GetCampo(i).longitud)
            diseno.append(GetGuardado(tabla.GetCampo(i)));
    return diseno;
}

QByteArray ValorConservado::GetBytes() const
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    valor.SaveBinary(s);
    queda.SaveBinary(s);
    // The tail is written only when it says something, and De takes its absence as false and
    // empty. Equal values thus give equal bytes, on which the comparison in EscribeConservados
    // rests.
    if (deTraspaso || !antes.isEmpty())
        s << deTraspaso << antes;
    return bytes;
}

ValorConservado ValorConservado::De(const QByteArray& bytes)
{
    ValorConservado conservado;
    QDataStream s(bytes);
    s.setVersion(VersionFlujo);
    conservado.valor.LoadBinary(s);
    conservado.queda.LoadBinary(s);
    if (!s.atEnd())
        s >> conservado.deTraspaso >> conservado.antes;
    return conservado;
}

/// In place of a record: there is none with that number.
constexpr zdir sinFicha = 0;

// The row of the field itself comes along under key 0, unlike in the overload for one field.
QMap<zdir, ValoresConservados> LeeConservados(ZCConexion& conexion, quint32 tabla)
{
    QMap<zdir, ValoresConservados> todos;
    ZCConsulta filas(conexion, QStringLiteral("SELECT n, campo, valor FROM conservados WHERE tabla=?"), tabla);
    while (filas.Siguiente())
        todos[filas.Numero(0)].insert(filas.Texto(1), ValorConservado::De(filas.Bytes(2)));
    return todos;
}

QHash<zdir, ValorConservado> LeeConservados(ZCConexion& conexion, quint32 tabla, const QString& campo)
{
    QHash<zdir, ValorConservado> valores;
    ZCConsulta filas(conexion, QStringLiteral("SELECT n, valor FROM conservados WHERE tabla=? AND campo=? AND n<>?"),
                     tabla, campo, sinFicha);
    while (filas.Siguiente())
        valores.insert(filas.Numero(0), ValorConservado::De(filas.Bytes(1)));
    return valores;
}

/// The content that lies beside the record, if it is one of those.
static void OlvidaContenido(ZCConexion& conexion, quint32 tabla, const QString& campo, const ValorConservado& valor)
{
    // For such a field the kept text is the key of a row in `contenidos`, which nothing would lead
    // to once the kept value is gone.
    if (Aparcado::Es(campo) && Aparcado(campo).clase == Aparcado::deObjeto)
        ZCConsulta(conexion, QStringLiteral("DELETE FROM contenidos WHERE tabla=? AND clave=?"), tabla,
                   valor.valor.GetTexto());
}

// Takes the row with n=0 too, so what LeeDelCampo knows of the field goes with the rest. Rows in
// `contenidos` are left alone.
void OlvidaConservados(ZCConexion& conexion, quint32 tabla, const QString& campo)
{
    ZCConsulta(conexion, QStringLiteral("DELETE FROM conservados WHERE tabla=? AND campo=?"), tabla, campo);
}

// The conflict clause needs a unique key over tabla, campo and n; a second value for the same
// three replaces the first.
void GuardaConservado(ZCConexion& conexion, quint32 tabla, const QString& campo, zdir n, const ValorConservado& valor)
{
    ZCConsulta(conexion,
               QStringLiteral("INSERT INTO conservados (tabla, campo, n, valor) VALUES (?, ?, ?, ?) "
                              "ON CONFLICT (tabla, campo, n) DO UPDATE SET valor=excluded.valor"),
               tabla, campo, n, valor.GetBytes());
}

void EscribeConservados(ZCConexion& conexion, quint32 tabla, zdir n, const ValoresConservados& antes,
                        const ValoresConservados& ahora, bool guarda)
{
    const auto borra = [&](const QString& campo) {
        ZCConsulta(conexion, QStringLiteral("DELETE FROM conservados WHERE tabla=? AND campo=? AND n=?"), tabla, campo,
                   n);
    };
    // Fields that are no longer among the kept ones lose their row, whatever `guarda` says.
    for (auto it = antes.cbegin(); it != antes.cend(); ++it)
        if (!ahora.contains(it.key()))
            borra(it.key());
    for (auto it = ahora.cbegin(); it != ahora.cend(); ++it) {
        const QByteArray bytes = it->GetBytes();
        const auto anterior = antes.find(it.key());
        // Compared as stored bytes, so `queda`, the history and the transfer mark count as well as
        // the value. Being skipped here, an unchanged value stays stored even without `guarda`.
        if (anterior != antes.cend() && anterior->GetBytes() == bytes)
            continue;
        if (guarda) {
            GuardaConservado(conexion, tabla, it.key(), n, *it);
        } else {
            borra(it.key()); // an older value must not pass for it
            OlvidaContenido(conexion, tabla, it.key(), *it);
        }
    }
}

ValorConservado LeeDelCampo(ZCConexion& conexion, quint32 tabla, const QString& campo)
{
    ZCConsulta fila(conexion, QStringLiteral("SELECT valor FROM conservados WHERE tabla=? AND campo=? AND n=?"), tabla,
                    campo, sinFicha);
    return fila.Siguiente() ? ValorConservado::De(fila.Bytes(0)) : ValorConservado();
}

// With records 1, 2 and 3 and a kept 5 for record 2 alone, records 1 and 3 get a row with DeCero.
// If no kept value is other than empty, the rows of all records go and only that of the field
// stays.
void CompletaConservados(ZCConexion& conexion, quint32 tabla, const QString& campo)
{
    bool hay = false;
    for (const ValorConservado& conservado : LeeConservados(conexion, tabla, campo))
        hay |= !conservado.valor.IsEmpty();
    // A table name cannot be a bound parameter, so the number goes into r%1 as text; the other
    // values are bound in the order of their question marks.
    if (hay)
        ZCConsulta(conexion,
                   QStringLiteral("INSERT INTO conservados (tabla, campo, n, valor) SELECT ?, ?, n, ? FROM r%1 "
                                  "WHERE n NOT IN (SELECT n FROM conservados WHERE tabla=? AND campo=?)")
                       .arg(tabla),
                   tabla, campo, ValorConservado::DeCero().GetBytes(), tabla, campo);
    else
        ZCConsulta(conexion, QStringLiteral("DELETE FROM conservados WHERE tabla=? AND campo=? AND n<>?"), tabla, campo,
                   sinFicha);
}

void OlvidaConservadosSinFicha(ZCConexion& conexion, quint32 tabla)
{
    // Shared by the SELECT and the DELETE, so that both mean the same rows. For table 7 it reads:
    // tabla=7 AND n<>0 AND n NOT IN (SELECT n FROM r7).
    const QString sobrantes =
        QStringLiteral("FROM conservados WHERE tabla=%1 AND n<>%2 AND n NOT IN (SELECT n FROM r%1)")
            .arg(tabla)
            .arg(sinFicha);
    // The rows are collected before they are deleted because they hold the keys of their contents;
    // the inner block ends the query before other statements run on the connection.
    QVector<QPair<QString, ValorConservado>> sobran;
    {
        ZCConsulta filas(conexion, QStringLiteral("SELECT campo, valor ") + sobrantes);
        while (filas.Siguiente())
            sobran.append({filas.Texto(0), ValorConservado::De(filas.Bytes(1))});
    }
    for (const auto& sobra : qAsConst(sobran))
        OlvidaContenido(conexion, tabla, sobra.first, sobra.second);
    if (!sobran.isEmpty())
        conexion.Haz(QStringLiteral("DELETE ") + sobrantes);
}

// Fields are made in the order of `diseno` and get no names, so a reader goes by position: index 2
// there is what Campo::antes calls 2.
ZCDisenoTabla::Puntero DisenoDeLectura(const DisenoGuardadoTabla& diseno)
{
    ZCMapCajaDatos caja;
    caja.SetBloqueada(true);
    ZCMapObjeto* tabla = caja.NewObjeto(moTabla);
    for (const CampoGuardado& guardado : diseno) {
        // GetDataPropiedad gives an untyped pointer, so each cast has to name the exact type of
        // its property; the stored 32-bit numbers are narrowed to it.
        ZCMapObjeto* campo = tabla->NewObjeto(moCampo);
        *static_cast<qint8*>(campo->GetDataPropiedad(Campo_Tipo)) = qint8(guardado.tipo);
        *static_cast<quint16*>(campo->GetDataPropiedad(Campo_Longitud)) = quint16(guardado.longitud);
        *static_cast<quint8*>(campo->GetDataPropiedad(Campo_Decimales)) = quint8(guardado.decimales);
        *static_cast<bool*>(campo->GetDataPropiedad(Campo_Signo)) = guardado.signo;
    }
    return std::make_shared<const ZCDisenoTabla>(tabla);
}

/// Whether the very value can be had back from what a field holds of it, whatever types the field has until then.
static bool SeRecupera(const ZCDato& valor, const ZCDato& queda)
{
    // Values of one type must be equal: 12.345 left as 12.3 is lost. Between two types the texts
    // decide, and only if one side is text, as with the number 12 held as "12".
    if (valor.GetTipo() == queda.GetTipo())
        return valor == queda;
    return (valor.GetTipo() == ZCDato::Texto || queda.GetTipo() == ZCDato::Texto) &&
           TextoDeValor(valor) == TextoDeValor(queda);
}

// The result points into `conservados` and is good only until that entry is changed or taken out.
const ZCDato* BuscaEntero(const ValoresConservados& conservados, const QString& campo, const ZCDato& resto)
{
    const auto suyo = conservados.find(campo);
    const bool es = suyo != conservados.cend() && suyo->queda.IsEmpty() == resto.IsEmpty() &&
                    (resto.IsEmpty() || suyo->queda == resto); // 0:00 is not nothing
    return es ? &suyo->valor : nullptr;
}

// The first name in `seLlamo` with an entry wins, so their order matters. The result points into
// the history of `suyo`.
const ZCDato* BuscaAnterior(const ValorConservado& suyo, const CampoQuePasa& pasa)
{
    for (const QString& queEra : pasa.seLlamo)
        if (const auto anterior = suyo.antes.find(queEra); anterior != suyo.antes.cend())
            return &*anterior;
    return nullptr;
}

/// Whether 0 is an item of the fixed list from which the field chooses.
static bool EsItemElCero(const ZCMapObjeto* campo)
{
    const ZCMapObjeto* lista = GetTipoCampoPuntero(campo) == cpEstatica
                                   ? BuscaLeido(campo, moTablaEstatica, GetIDTablaEstaticaEnlazada(campo))
                                   : nullptr;
    return lista && lista->GetObjeto(moTablaEstaticaItem, QLatin1String("0"));
}

// Pairs old and new fields by name once, so that Convierte can go through one list for every
// record.
ConversionRegistros::ConversionRegistros(const DisenoGuardadoTabla& antes, const ZCMapObjeto* ahora,
                                         const CamposQuePasan& pasan)
    : m_antes(DisenoDeLectura(antes)), m_ahora(ahora), m_pasan(pasan)
{
    QHash<QString, int> lugares;
    for (int i = 0; i < antes.size(); ++i)
        lugares.insert(antes.at(i).nombre, i);
    const ZCDisenoTabla& diseno = m_ahora.GetDiseno();
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        if (!campo.longitud)
            continue;
        const QString nombre = campo.id.GetTexto();
        const int lugar = lugares.value(nombre, -1);
        // The same form is not enough for `igual`: a field among `pasan` has changed its meaning,
        // and its bytes cannot just be copied.
        const bool mismaForma = lugar >= 0 && antes.at(lugar).MismaForma(GetGuardado(campo));
        // An old "no" or an unsigned 0 has the same bytes as nothing, so Convierte must know that
        // this emptiness may have meant 0.
        const bool valiaCero =
            lugar >= 0 && !mismaForma &&
            (antes.at(lugar).tipo == tcBooleano || (antes.at(lugar).tipo == tcNumerico && !antes.at(lugar).signo));
        m_campos.append(
            {i, nombre, lugar, mismaForma && !pasan.contains(nombre), EsItemElCero(::GetCampo(ahora, i)), valiaCero});
        lugares.remove(nombre);
    }
    // What is still in `lugares` has found no new field. It enters with place -1, so that its
    // values get kept instead of vanishing.
    for (auto it = lugares.cbegin(); it != lugares.cend(); ++it)
        m_campos.append({-1, it.key(), it.value(), false, false, false});
}

// For each field it settles what the whole value is, writes it, reads it back and keeps whatever
// the field did not hold. The two member records are working space for one record at a time, so
// calls must not overlap.
QByteArray ConversionRegistros::Convierte(const QByteArray& bytes, ValoresConservados& conservados,
                                          const Comienzos& comienzos)
{
    m_antes.SetBuffer(bytes);
    // The buffer still has the previous record. Clearing comes first, and VaciaHoras after it,
    // because zero bytes in a time field would read as 0:00.
    m_ahora.Init(true);
    VaciaHoras(m_ahora);
    struct Contenido
    {
        ZCDato valor;
        bool hay = false; ///< a zero that somebody has written is not the same as nothing

        static Contenido De(const ZCDato& entero) { return {entero, !ValorConservado::EsCero(entero)}; }
        ZCDato GetEntero() const { return hay ? valor : ValorConservado::DeCero().valor; }
    };
    const auto lee = [](const ZCRegistro& registro, int i) {
        Contenido contenido;
        // A field without a place is asked for with -1, hence the test of `campo`.
        const ZCDisenoTabla::Campo* campo = registro.GetDiseno().BuscaCampo(i);
        QTime hora;
        if (campo && campo->tipo == tcHora) // 0:00 is one, though its bytes are those of nothing elsewhere
            registro.GetCampo(i, hora);
        contenido.hay = hora.isValid() || !registro.IsEmpty(i);
        if (contenido.hay) // an empty time is one of 1970 otherwise
            registro.GetCampo(i, contenido.valor);
        return contenido;
    };
    for (const Campo& campo : qAsConst(m_campos)) {
        const auto traspaso = comienzos.traspasos.constFind(campo.nombre);
        const bool empieza = traspaso != comienzos.traspasos.cend(), conserva = conservados.contains(campo.nombre);
        if (campo.igual && !empieza) { // also what has been rounded
            QByteArray suyos;
            m_antes.GetCampoBuffer(campo.antes, suyos);
            m_ahora.SetCampoFromBuffer(campo.lugar, suyos);
            // The bytes are the same as before, so a kept value that matched them still does. One
            // that does not match is outdated, since somebody has written there.
            if (conserva && !BuscaEntero(conservados, campo.nombre, lee(m_antes, campo.antes).valor))
                conservados.remove(campo.nombre);
            continue;
        }
        const bool tieneSuyo = conserva || campo.antes >= 0; // that of its name, where it was computed under another
        // A computed value is only for a field that has neither an old place nor a kept value;
        // cend() stands for none.
        const auto calculado = tieneSuyo ? comienzos.calculados.cend() : comienzos.calculados.constFind(campo.nombre);
        const ZCDato* nuevo = empieza                                    ? &traspaso->valor
                              : calculado != comienzos.calculados.cend() ? &*calculado
                                                                         : nullptr;
        const Contenido resto = lee(m_antes, campo.antes);
        // Asked before take() empties the entry. From there on only the insert at the end puts a
        // kept value back, so one that fits whole again leaves no row.
        const bool sigue = BuscaEntero(conservados, campo.nombre, resto.valor);
        ValorConservado suyo = conservados.take(campo.nombre);
        // Somebody has written since: the record's own content becomes the value, and history and
        // transfer mark go too.
        if (!sigue)
            suyo = {resto.GetEntero(), {}};
        Contenido ahora = Contenido::De(suyo.valor);
        const CampoQuePasa pasa = m_pasan.value(campo.nombre);
        const ZCDato* suyaAntes = nuevo ? nullptr : BuscaAnterior(suyo, pasa);
        // `sabia` must be settled before the insert below, which would make any history look
        // non-empty.
        const bool vuelve = suyaAntes, sabia = empieza || !suyo.antes.isEmpty(); // what it held as what
        // A copy, because the remove() that follows may delete the entry to which `suyaAntes`
        // points.
        const ZCDato anterior = vuelve ? *suyaAntes : ZCDato();
        // The history never holds what the field is now. A field with 12 that goes from A to B
        // notes 12 under A; on the way back, with A in `seLlamo`, it gets 12 again, and B's value
        // is noted instead.
        suyo.antes.remove(pasa.a);
        if (!pasa.de.isEmpty())
            suyo.antes.insert(pasa.de, suyo.valor);
        // A transfer or computed value comes first, then what the field once held as this. Failing
        // both, a field with a history that changes its meaning takes what the record shows, and
        // otherwise the whole value stays.
        if (nuevo)
            ahora = {*nuevo, !nuevo->IsEmpty()};
        else if (vuelve)
            ahora = Contenido::De(anterior);
        else if (sabia && !pasa.de.isEmpty()) // it has never been that
            ahora = resto;
        suyo.deTraspaso = empieza || (suyo.deTraspaso && !vuelve);
        // A "no" that becomes a list with an item "0" selects that item instead of staying empty.
        // A value that comes back is exempt: if it was nothing, it stays nothing.
        if (!ahora.hay && campo.elige && !vuelve && (nuevo ? nuevo->GetNumero() != nullptr : campo.valiaCero))
            ahora = {ZCDato(0), true}; // as whatever else says 0
        // A transfer says itself what is to be left in the field, which may differ from its whole
        // value in `ahora`.
        if (ahora.hay)
            m_ahora.SetCampo(campo.lugar, empieza ? traspaso->queda : ahora.valor);
        // Read back rather than assumed, since this is what the next conversion will find and
        // compare with `queda`.
        const Contenido queda = lee(m_ahora, campo.lugar);
        // What nobody has written is kept where it is cut, and not where its field cannot say it at all.
        const bool vale = ahora.hay && (!nuevo || m_ahora.GetCampo(campo.lugar).GetTipo() == ahora.valor.GetTipo());
        // "abcdef" in a field for four characters reads back as "abcd", so both are kept. While
        // the record still says "abcd", a later, longer field gets "abcdef"; once it says "xy",
        // the kept text is ignored.
        const bool cortado = vale && (!queda.hay || !SeRecupera(ahora.valor, queda.valor));
        if (!sabia && (!cortado || campo.lugar < 0)) // it comes back as it is
            suyo.antes.clear();
        // Uncut values are kept as well if a transfer or a history hangs on them; their whole is
        // then what was read back, with DeCero for nothing.
        if (cortado || suyo.deTraspaso || !suyo.antes.isEmpty())
            conservados.insert(campo.nombre,
                               {cortado ? ahora.valor : queda.GetEntero(), queda.valor, suyo.antes, suyo.deTraspaso});
    }
    return m_ahora.GetBuffer();
}
