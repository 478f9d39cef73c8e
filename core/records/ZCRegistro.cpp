/*
 * Holds one record as a buffer of bytes laid out by the design of its table, beside a second
 * buffer with the earlier bytes, against which changes are found. Reading a field unpacks the
 * bytes at its position or, for a computed field, works out its formula; writing packs the value
 * into the same place. Overloads for one type go straight to the bytes when the field has that
 * type and otherwise convert through ZCDato. Contents of object fields are kept apart, as heap
 * objects owned by the record, and have their own mark of modification.
 */
#include "core/records/ZCRegistro.h"

#include "core/formula/ZCCalculador.h"
#include "core/records/SiguienteCodigo.h"
#include "core/records/ValorCampo.h"
#include "core/values/Flujo.h"

#include <QVariant>

#include <algorithm>
#include <cstring>

namespace {

using Campo = ZCDisenoTabla::Campo;

bool SonCeros(const char* bytes, int n)
{
    return std::all_of(bytes, bytes + n, [](char c) { return !c; });
}

/// Whether the field is computed from others.
bool EsCalculado(const Campo& campo)
{
    // A formula type without a formula does not count. The range needs the formula types to stay
    // together in their enumeration.
    return campo.tipo >= tcFormulaNumerica && campo.tipo <= tcFormulaTiempo && !campo.formula.isEmpty();
}

void EscribeNumero(const Campo& campo, const ZCDecimal& valor, char* destino)
{
    i128 entero;
    // A value that gives no whole number for the field clears it, so nothing of the previous value
    // stays behind.
    if (EnteroDeNumero(valor, campo.decimales, campo.minimo, campo.maximo, entero))
        EmpaquetaEntero(entero, campo.signo, destino, campo.longitud);
    else
        std::fill_n(destino, campo.longitud, '\0');
}

} // namespace

ZCRegistro::ZCRegistro(const ZCMapObjeto* tabla) : ZCRegistro(ZCDisenoTabla::De(tabla)) {}

ZCRegistro::ZCRegistro(const ZCDisenoTabla::Puntero& diseno)
    : m_diseno(diseno), m_buffer(diseno->Longitud(), '\0'), m_viejo(m_buffer)
{
}

ZCRegistro::ZCRegistro(const ZCRegistro& otro)
    : m_diseno(otro.m_diseno), m_dir(otro.m_dir), m_error(otro.m_error), m_buffer(otro.m_buffer), m_viejo(otro.m_viejo),
      m_usados(otro.m_usados)
{
    // Neither the keys nor the calculator are taken over: a calculator is made for one record and
    // would go on reading the other one. Calcula makes a new one at need.
    CopiaObjetos(otro);
}

ZCRegistro& ZCRegistro::operator=(const ZCRegistro& otro)
{
    if (this == &otro)
        return *this;
    m_claves.clear();
    m_clavesViejas.clear();
    m_calculador.reset();
    m_diseno = otro.m_diseno;
    m_dir = otro.m_dir;
    m_error = otro.m_error;
    m_buffer = otro.m_buffer;
    m_viejo = otro.m_viejo;
    if (otro.m_usados)
        m_usados = otro.m_usados;
    // Own objects go first: inserting under the same identifier would only overwrite the pointer,
    // and objects that the other record lacks would remain.
    BorraObjetos();
    CopiaObjetos(otro);
    return *this;
}

ZCRegistro::~ZCRegistro() { BorraObjetos(); }

void ZCRegistro::Init(bool ceros)
{
    m_dir = 0;
    m_claves.clear();
    m_clavesViejas.clear();
    BorraObjetos();
    // An empty array is filled up to the length of the record, which makes every byte zero.
    // LoadBinary passes false because it sets the bytes itself afterwards.
    if (ceros)
        SetBuffer(QByteArray());
}

// Bytes

void ZCRegistro::SetBuffer(const QByteArray& bytes)
{
    SetBufferOnlyNew(bytes);
    IgualaBuffers();
}

void ZCRegistro::SetBufferOnlyNew(const QByteArray& bytes)
{
    // The buffer must have the length of the design, since fields are read at the positions it
    // gives: 40 bytes for a record of 50 get ten zeros, 60 are cut.
    m_buffer = bytes.size() == Longitud() ? bytes : bytes.leftJustified(Longitud(), '\0', true);
}

void ZCRegistro::SetBufferOnlyVie(const QByteArray& bytes)
{
    m_viejo = bytes.size() == Longitud() ? bytes : bytes.leftJustified(Longitud(), '\0', true);
}

ZCRegistro ZCRegistro::ComoEra() const
{
    // The objects come along as they are now; only the bytes go back to the earlier ones.
    ZCRegistro antes(*this);
    antes.SetBuffer(m_viejo);
    return antes;
}

bool ZCRegistro::IsEmpty() const
{
    for (int i = 0; i < m_diseno->NumeroCampos(); ++i)
        if (!IsEmpty(i))
            return false;
    return std::all_of(m_objetos.cbegin(), m_objetos.cend(),
                       [](const ZCCampoObjeto* objeto) { return objeto->IsEmpty(); });
}

bool ZCRegistro::IsEmpty(int i) const
{
    const Campo* campo = BuscaCampo(i);
    if (!campo)
        return true;
    const char* bytes = m_buffer.constData() + campo->posicion;
    // Zeros are empty for every type; an hour has a second empty form, a fixed pattern of three
    // bytes.
    return SonCeros(bytes, campo->longitud) ||
           (campo->tipo == tcHora && campo->legible && !std::memcmp(bytes, "\xFF\xF1\xB3", 3));
}

bool ZCRegistro::HaCambiado() const { return m_buffer != m_viejo || IsModifiedAlgunCampoObjeto(); }

bool ZCRegistro::HaCambiado(int i) const
{
    const Campo* campo = BuscaCampo(i);
    // While both arrays share their data no field can differ, and the comparison is spared.
    return campo && m_buffer.constData() != m_viejo.constData() &&
           std::memcmp(m_buffer.constData() + campo->posicion, m_viejo.constData() + campo->posicion,
                       size_t(campo->longitud));
}

bool ZCRegistro::HaCambiadoConPadres(int i) const
{
    const QVector<int>& padres = m_diseno->GetCampo(i).ascendientes;
    return HaCambiado(i) ||
           std::any_of(padres.cbegin(), padres.cend(), [this](int padre) { return HaCambiado(padre); });
}

bool ZCRegistro::HaCambiadoValor(int i) const
{
    // The list grows while it is walked: a formula adds the fields it names. If field 7 is
    // computed from 3 and 5, the list goes from 7 to 7, 3, 5. Fields already listed are not added
    // again, so formulas that name each other come to an end.
    QVector<int> pendientes{i};
    for (int visto = 0; visto < pendientes.size(); ++visto) {
        const Campo* campo = BuscaCampo(pendientes.at(visto));
        if (!campo)
            continue;
        if (const ZCCampoObjeto* objeto = campo->tipo == tcObjeto ? GetCampoObjeto(campo->id) : nullptr) {
            if (objeto->IsModified())
                return true;
        } else if (!campo->EsFormula()) {
            if (HaCambiado(pendientes.at(visto)))
                return true;
        } else if (!campo->formula.isEmpty()) {
            for (const ZCIdentificadorPrimario& id : campo->formula.GetCampos())
                if (!pendientes.contains(m_diseno->PosicionCampo(id)))
                    pendientes.append(m_diseno->PosicionCampo(id));
        }
    }
    return false;
}

void ZCRegistro::ClearCampo(int i)
{
    const Campo* campo = BuscaCampo(i, escrito);
    if (!campo)
        return;
    if (!SonCeros(m_buffer.constData() + campo->posicion, campo->longitud))
        std::fill_n(Bytes(*campo), campo->longitud, '\0');
    if (ZCCampoObjeto* objeto = GetCampoObjeto(campo->id))
        objeto->Clear();
}

void ZCRegistro::GetCampoBuffer(int i, QByteArray& bytes) const
{
    const Campo* campo = BuscaCampo(i);
    bytes = campo ? m_buffer.mid(campo->posicion, campo->longitud) : QByteArray();
}

void ZCRegistro::SetCampoFromBuffer(int i, const QByteArray& bytes)
{
    if (const Campo* campo = BuscaCampo(i, escrito)) {
        const int n = std::min(bytes.size(), campo->longitud);
        char* destino = Bytes(*campo);
        // Three bytes for a field of five leave two zeros behind them; surplus bytes are cut.
        std::fill(std::copy_n(bytes.constData(), n, destino), destino + campo->longitud, '\0');
    }
}

bool ZCRegistro::IncrementaCampo(int i, unsigned int pasos, bool cortos)
{
    const Campo* campo = CampoConBytes(i);
    if (!campo)
        return false;
    if (EsCampoAlfabetico(campo->tipo)) {
        QString codigo;
        GetCampo(i, codigo);
        // The width passed on is the present length of the code with `cortos`, otherwise what
        // GetAnchoCodigo gives. If there is no next code the field stays as it was.
        const bool hay = SiguienteCodigo(*campo, cortos ? codigo.size() : GetAnchoCodigo(*campo), codigo, pasos);
        if (hay)
            SetCampo(i, codigo);
        return hay;
    }
    const QByteArray antes = m_buffer;
    if (IsEmpty(i)) // an hour that nobody has filled in counts on from 0:00
        ClearCampo(i);
    // Taken after the clearing, so that an empty hour is compared from its zeros.
    const QByteArray desde = m_buffer.mid(campo->posicion, campo->longitud);
    ZCDato valor = GetCampo(i);
    switch (campo->tipo) {
    case tcNumerico: valor.SetValor(valor.GetValor() + ZCDecimal(pasos)); break;
    case tcFecha:
        // An empty date counts from before the first day: one step gives 1 January of the year 1,
        // hence one day less to add.
        valor.SetFecha(valor.GetFecha().isNull() ? QDate(1, 1, 1).addDays(pasos - 1) : valor.GetFecha().addDays(pasos));
        break;
    case tcHora: valor.SetHora(valor.GetHora().addSecs(int(pasos))); break;
    case tcTiempo: valor.SetTiempo(valor.GetTiempo().addSecs(pasos)); break;
    default: return false;
    }
    // The result is read back to learn whether the field could hold it. One second after 23:59:59
    // comes 0:00, which reads back alike but has no greater bytes, so the old buffer returns.
    SetCampo(i, valor);
    // Past the last value it has been cut back, or has come round to an earlier one.
    if (GetCampo(i) == valor &&
        std::memcmp(m_buffer.constData() + campo->posicion, desde.constData(), size_t(campo->longitud)) > 0)
        return true;
    m_buffer = antes;
    return false;
}

// Values

ZCDato ZCRegistro::GetCampo(int i) const
{
    ZCDato valor;
    GetCampo(i, valor);
    return valor;
}

ZCDato ZCRegistro::Calcula(const ZCFormula& formula) const
{
    if (formula.isEmpty())
        return {};
    // Made at the first formula, so records that compute nothing do without it, and kept for the
    // next.
    if (!m_calculador)
        m_calculador = std::make_unique<ZCCalculador>(this);
    return m_calculador->Calcular(formula);
}

void ZCRegistro::LeeCampo(const Campo& campo, const char* buffer, ZCDato& valor) const
{
    // The buffer is a parameter so that present and earlier bytes are read by the same code:
    // GetCampo passes m_buffer, GetOldCampo m_viejo.
    const char* bytes = buffer + campo.posicion;
    switch (campo.tipo) {
    case tcNumerico:
        valor.SetValor(DesempaquetaNumeroCampo(bytes, campo.longitud, campo.decimales, campo.signo));
        break;
    case tcFecha: {
        QDate fecha;
        DesempaquetaFecha(fecha, bytes);
        valor.SetFecha(fecha);
        break;
    }
    case tcHora: {
        QTime hora;
        DesempaquetaHora(hora, bytes);
        valor.SetHora(hora);
        break;
    }
    case tcTiempo: {
        QDateTime tiempo;
        DesempaquetaDateTime(tiempo, bytes);
        valor.SetTiempo(tiempo);
        break;
    }
    case tcBooleano: valor.SetValor(*bytes ? 1 : 0); break;
    default: {
        QString texto;
        DesempaquetaTextoCampo(campo.tipo, bytes, campo.longitud, texto);
        valor.SetTexto(texto);
        break;
    }
    }
}

void ZCRegistro::GetCampo(int i, ZCDato& valor) const
{
    // A field that is not found, or can be neither read nor computed, leaves the value in this
    // state.
    valor.Reset();
    const Campo* campo = BuscaCampo(i);
    if (campo && campo->legible)
        LeeCampo(*campo, m_buffer.constData(), valor);
    else if (campo && EsCalculado(*campo))
        valor = ValorCalculado(campo->tipo, Calcula(campo->formula));
}

void ZCRegistro::GetCampo(int i, QString& valor) const
{
    const Campo* campo = BuscaCampo(i);
    if (campo && campo->legible && (EsCampoAlfabetico(campo->tipo) || campo->tipo == tcObjeto)) {
        DesempaquetaTextoCampo(campo->tipo, m_buffer.constData() + campo->posicion, campo->longitud, valor);
        return;
    }
    valor.clear();
    // A time of zeros would otherwise come out as a date in 1970.
    if (!campo || (!campo->legible && !EsCalculado(*campo)) || (campo->tipo == tcTiempo && IsEmpty(i)))
        return;
    const ZCDato dato = GetCampo(i);
    valor = campo->tipo == tcNumerico || campo->tipo == tcFormulaNumerica
                ? dato.GetValor().toString(campo->decimales, false)
                : TextoDeValor(dato);
}

void ZCRegistro::GetCampo(int i, QString& valor, const QString& formato) const
{
    GetCampo(i, valor);
    const ZCDato dato = GetCampo(i);
    // Numbers and texts keep the form they already have, and an empty text stays empty whatever
    // the format.
    if (!valor.isEmpty() && !formato.isEmpty() && dato.GetTipo() != ZCDato::Numero && dato.GetTipo() != ZCDato::Texto)
        valor = TextoConFormato(dato, formato);
}

void ZCRegistro::GetCampo(int i, ZCDecimal& valor) const
{
    const Campo* campo = CampoConBytes(i);
    // A number is unpacked from its bytes directly; other types go through ZCDato and its
    // conversion. The overloads for dates, hours and times below divide the work the same way.
    if (campo && campo->tipo == tcNumerico)
        valor = DesempaquetaNumeroCampo(m_buffer.constData() + campo->posicion, campo->longitud, campo->decimales,
                                        campo->signo);
    else
        valor = GetCampo(i).GetValor();
}

void ZCRegistro::GetCampo(int i, QDate& valor) const
{
    if (const Campo* campo = CampoDeTipo(i, tcFecha))
        DesempaquetaFecha(valor, m_buffer.constData() + campo->posicion);
    else
        valor = GetCampo(i).GetFecha();
}

void ZCRegistro::GetCampo(int i, QTime& valor) const
{
    if (const Campo* campo = CampoDeTipo(i, tcHora))
        DesempaquetaHora(valor, m_buffer.constData() + campo->posicion);
    else
        valor = GetCampo(i).GetHora();
}

void ZCRegistro::GetCampo(int i, QDateTime& valor) const
{
    if (const Campo* campo = CampoDeTipo(i, tcTiempo))
        DesempaquetaDateTime(valor, m_buffer.constData() + campo->posicion);
    else
        valor = GetCampo(i).GetTiempo();
}

void ZCRegistro::GetCampo(int i, bool& valor) const
{
    const Campo* campo = CampoDeTipo(i, tcBooleano);
    valor = campo ? m_buffer.at(campo->posicion) : EsCierto(GetCampo(i));
}

void ZCRegistro::GetCampo(int i, QVariant& valor) const
{
    const Campo* campo = BuscaCampo(i);
    valor = QVariant();
    if (!campo || (!campo->legible && !EsCalculado(*campo)))
        return;
    ZCDato dato = GetCampo(i);
    if (campo->tipo == tcTiempo && IsEmpty(i))
        dato.ResetTo(ZCDato::Tiempo); // instead of 1970
    if (campo->tipo == tcBooleano)
        valor = !dato.IsEmpty();
    else
        dato.GetVariant(valor);
}

// A field that cannot be read from bytes is asked of Viejo() in the usual way, so its formula is
// worked out there.
void ZCRegistro::GetOldCampo(int i, ZCDato& valor) const
{
    valor.Reset();
    const Campo* campo = BuscaCampo(i);
    if (!campo)
        return;
    // The earlier content of an object is not looked up; the value only gets the type of a text.
    if (campo->tipo == tcObjeto)
        valor.ResetTo(ZCDato::Texto);
    else if (campo->tipo == tcTiempo && SonCeros(m_viejo.constData() + campo->posicion, campo->longitud))
        valor.ResetTo(ZCDato::Tiempo); // as formulas read it now
    else if (campo->legible)
        LeeCampo(*campo, m_viejo.constData(), valor);
    else
        Viejo().GetCampo(i, valor);
}

// Writing: a value of another type is converted as a ZCDato does it.

void ZCRegistro::SetCampo(int i, const QString& valor)
{
    const Campo* campo = CampoConBytes(i, escrito);
    if (!campo)
        return;
    // Text for a number, a date or the like is converted by the ZCDato overload, which comes back
    // here only with text fields, objects or empty texts. Those are written below, so the two do
    // not call each other without end.
    if (!EsCampoAlfabetico(campo->tipo) && campo->tipo != tcObjeto && !valor.isEmpty()) {
        SetCampo(i, ZCDato(valor));
        return;
    }
    char* destino = Bytes(*campo);
    if (valor.isEmpty())
        std::fill_n(destino, campo->longitud, '\0');
    else
        EmpaquetaTextoCampo(campo->tipo, valor, destino, campo->longitud);
}

void ZCRegistro::SetCampo(int i, const ZCDecimal& valor)
{
    const Campo* campo = CampoConBytes(i, escrito);
    // A logical value for a field that is not boolean also arrives here, as 1 or 0.
    if (campo && campo->tipo == tcNumerico)
        EscribeNumero(*campo, valor, Bytes(*campo));
    else if (campo)
        SetCampo(i, ZCDato(valor));
}

void ZCRegistro::SetCampo(int i, const QDate& valor)
{
    if (const Campo* campo = CampoDeTipo(i, tcFecha, escrito))
        EmpaquetaFechaCampo(valor, Bytes(*campo));
    else
        SetCampo(i, ZCDato(valor));
}

void ZCRegistro::SetCampo(int i, const QTime& valor)
{
    if (const Campo* campo = CampoDeTipo(i, tcHora, escrito))
        EmpaquetaHora(valor, Bytes(*campo));
    else
        SetCampo(i, ZCDato(valor));
}

void ZCRegistro::SetCampo(int i, const QDateTime& valor)
{
    if (const Campo* campo = CampoDeTipo(i, tcTiempo, escrito))
        EmpaquetaTiempoCampo(valor, Bytes(*campo));
    else
        SetCampo(i, ZCDato(valor));
}

void ZCRegistro::SetCampo(int i, bool valor)
{
    if (const Campo* campo = CampoDeTipo(i, tcBooleano, escrito))
        *Bytes(*campo) = valor;
    else
        SetCampo(i, ZCDecimal(valor ? 1 : 0));
}

void ZCRegistro::SetCampo(int i, const QVariant& valor)
{
    if (valor.isValid())
        SetCampo(i, ZCDato(valor));
    else if (CampoConBytes(i, escrito))
        SetCampo(i, QString());
}

void ZCRegistro::SetCampo(int i, const ZCDato& valor)
{
    const Campo* campo = CampoConBytes(i, escrito);
    if (!campo)
        return;
    // An empty text goes to the overload for texts, which fills the field with zeros; an hour is
    // the exception and is left to EmpaquetaHora.
    if (EsCampoAlfabetico(campo->tipo) || campo->tipo == tcObjeto ||
        (valor.GetTipo() == ZCDato::Texto && valor.IsEmpty() && campo->tipo != tcHora)) {
        SetCampo(i, TextoDeValor(valor));
        return;
    }
    char* destino = Bytes(*campo);
    switch (campo->tipo) {
    case tcNumerico: EscribeNumero(*campo, valor.GetValor(), destino); break;
    case tcFecha: EmpaquetaFechaCampo(valor.GetFecha(), destino); break;
    case tcHora: EmpaquetaHora(valor.GetHora(), destino); break;
    case tcTiempo: EmpaquetaTiempoCampo(valor.GetTiempo(), destino); break;
    default: *destino = EsCierto(valor); break;
    }
}

bool ZCRegistro::GetCampoCodigo(QString& codigo) const
{
    GetCampo(m_diseno->GetCampoCodigo(), codigo);
    return !codigo.isEmpty();
}

bool ZCRegistro::GetCampoNombre(QString& nombre) const
{
    GetCampo(m_diseno->GetCampoNombre(), nombre);
    return !nombre.isEmpty();
}

int ZCRegistro::SetCampoCodigo(const QString& codigo)
{
    SetCampo(m_diseno->GetCampoCodigo(), codigo);
    return m_diseno->GetCampoCodigo();
}

int ZCRegistro::SetCampoCodigo(const ZCDato& codigo)
{
    SetCampo(m_diseno->GetCampoCodigo(), codigo);
    return m_diseno->GetCampoCodigo();
}

// Object values

void ZCRegistro::CopiaObjetos(const ZCRegistro& otro)
{
    for (auto i = otro.m_objetos.cbegin(); i != otro.m_objetos.cend(); ++i)
        m_objetos.insert(i.key(), new ZCCampoObjeto(*i.value()));
}

void ZCRegistro::BorraObjetos()
{
    qDeleteAll(m_objetos);
    m_objetos.clear();
}

ZCCampoObjeto* ZCRegistro::AbreCampoObjeto(const ZCIdentificadorPrimario& id)
{
    ZCCampoObjeto* objeto = GetCampoObjeto(id);
    return objeto ? objeto : NewCampoObjeto(id);
}

ZCCampoObjeto* ZCRegistro::NewCampoObjeto(const ZCIdentificadorPrimario& id)
{
    const Campo* campo = BuscaCampo(m_diseno->PosicionCampo(id));
    if (!campo || campo->tipo != tcObjeto)
        return nullptr;
    ZCCampoObjeto*& objeto = m_objetos[id];
    // The previous object of the field is deleted, so pointers to it from earlier calls become
    // invalid. AbreCampoObjeto keeps an object that is already there.
    delete objeto;
    return objeto = new ZCCampoObjeto(campo->objeto);
}

bool ZCRegistro::IsModifiedAlgunCampoObjeto() const
{
    return std::any_of(m_objetos.cbegin(), m_objetos.cend(),
                       [](const ZCCampoObjeto* objeto) { return objeto->IsModified(); });
}

void ZCRegistro::SetUnmodifiedAllCampoObjetos()
{
    // qAsConst keeps the loop from detaching the map. With the marks off, only the bytes decide in
    // HaCambiado, and SaveBinary leaves the objects out.
    for (ZCCampoObjeto* objeto : qAsConst(m_objetos))
        objeto->SetModified(false);
}

// Streams

bool ZCRegistro::LoadBinary(QDataStream& entrada)
{
    Init(false);
    qint32 dir = 0;
    QByteArray bytes;
    quint8 hay = 0;
    entrada >> dir >> bytes >> hay;
    while (hay && entrada.status() == QDataStream::Ok) {
        ZCIdentificadorPrimario id;
        ZCCampoObjeto valor;
        entrada >> id;
        // The value is read before the identifier is looked up: even when this design has no such
        // object field, its bytes must be taken from the stream to reach the next mark.
        valor.LoadBinary(entrada);
        if (ZCCampoObjeto* objeto = NewCampoObjeto(id)) {
            *objeto = valor;
            // Objects travel only when modified, so they get that mark here and would be sent on
            // by SaveBinary.
            objeto->SetModified();
        }
        entrada >> hay;
    }
    // Bytes of another length than that of the design are refused like a broken stream, and Init
    // also drops the objects read so far.
    if (entrada.status() != QDataStream::Ok || bytes.size() != Longitud()) {
        Init(true);
        return false;
    }
    m_dir = zdir(dir);
    SetBuffer(bytes);
    return true;
}

void ZCRegistro::SaveBinary(QDataStream& salida) const
{
    LeeTodo();
    salida << qint32(m_dir) << m_buffer;
    for (auto i = m_objetos.cbegin(); i != m_objetos.cend(); ++i) {
        if (!i.value()->IsModified())
            continue;
        // Each object sent has a 1 before it and a 0 ends the list, so no count is needed.
        salida << quint8(1) << i.key();
        i.value()->SaveBinary(salida);
    }
    salida << quint8(0);
}
