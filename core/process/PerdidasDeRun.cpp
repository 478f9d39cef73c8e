/*
 * Keeps account of what a run loses: values that a field cannot hold as they were written, records
 * that are refused, links to masters that do not exist. A run has a notebook, which the runs that
 * it calls share, and the thread has one for when no run is at work. Values pass through Escribe,
 * and storing through an Operacion, made before it and told the outcome by Anota. Empieza takes
 * the counts back for another attempt, AnotaGuardado fixes them, and GetPerdidas puts them into
 * words for a run that nobody has called.
 */
#include "core/process/PerdidasDeRun.h"

#include "core/formula/ArgumentosFormula.h"
#include "core/kinds/Instruccion.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/NombraFicha.h"
#include "core/records/Parecido.h"
#include "core/records/ValorCampo.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/records/ZCKeyArray.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Textos.h"

#include <QLocale>
#include <QRegularExpression>

#include <algorithm>
#include <chrono>
#include <mutex>
#include <utility>

constexpr int letrasNombradas = 30;

thread_local bool PerdidasDeRun::porReloj = false;
thread_local PerdidasDeRun::Regla* PerdidasDeRun::deRegla = nullptr;
thread_local PerdidasDeRun* PerdidasDeRun::enMarcha = nullptr;

// A called run writes into the notebook of its caller, and takes over its m_soloLeido. The mark of
// PorReloj goes to the first run that is made with soloLeido false, and is cleared by that, so
// that the runs which follow do not take it for theirs.
PerdidasDeRun::PerdidasDeRun(bool llamada, bool soloLeido)
    : m_alrededor(enMarcha), m_llamada(llamada && enMarcha),
      m_soloLeido(soloLeido || (m_llamada && enMarcha->m_soloLeido)),
      m_porReloj(!soloLeido && std::exchange(porReloj, false)), m_cuaderno(m_llamada ? enMarcha->m_cuaderno : m_propio),
      m_alEmpezar(m_cuaderno.cuentas)
{
    enMarcha = this;
    Empieza();
}

PerdidasDeRun::~PerdidasDeRun() { enMarcha = m_alrededor; }

PerdidasDeRun::Cuaderno& PerdidasDeRun::GetCuaderno()
{
    static thread_local Cuaderno sinRun;
    return enMarcha ? enMarcha->m_cuaderno : sinRun;
}

// Whether losses count that have nothing to do with data from outside: not without a run, nor in
// one with m_soloLeido.
bool PerdidasDeRun::CuentaLoSuyo() { return enMarcha && !enMarcha->m_soloLeido; }

void PerdidasDeRun::Empieza()
{
    // Only the counts go back. The rest of the notebook stays, and what it holds of links beyond
    // enlazados is cut off when the next one is added.
    m_cuaderno.cuentas = m_alEmpezar;
    if (deRegla && deRegla->m_alrededor == m_alrededor)
        deRegla->m_dejada = {};
}

PerdidasDeRun::Regla::Regla(const ZCRegistro& registro, bool anterior)
    : m_registro(registro), m_anterior(anterior), m_fuera(deRegla), m_alrededor(enMarcha)
{
    deRegla = this;
}
PerdidasDeRun::Regla::~Regla() { deRegla = m_fuera; }

bool PerdidasDeRun::Regla::Deshace()
{
    if (!deRegla)
        return false;
    MotivoDeRegla::Niega(NombraFicha(deRegla->m_registro), deRegla->GetDicho());
    deRegla->m_dejada = MotivoDeRegla::GetUltimo();
    MotivoDeRegla::Deshace();
    return true;
}

void PerdidasDeRun::AnotaGuardado()
{
    // These runs share one notebook, so its counts become the start of each, out to the one that
    // owns it.
    for (PerdidasDeRun* una = enMarcha; una; una = una->m_llamada ? una->m_alrededor : nullptr)
        una->m_alEmpezar = una->m_cuaderno.cuentas;
}

void PerdidasDeRun::AnotaDeshecho(int runs)
{
    if (!runs || !enMarcha)
        return;
    const PerdidasDeRun* fuera = enMarcha;
    // With runs at 3 it goes two callers out, or fewer when an uncalled run comes first.
    while (--runs && fuera->m_llamada)
        fuera = fuera->m_alrededor;
    // Only what speaks of stored records goes back, to where the run at fuera began. Texts that
    // were cut or misread are still told.
    const auto quita = [&antes = fuera->m_alEmpezar](Cuentas& de) {
        de.enlazados = antes.enlazados;
        de.conOtroCodigo = antes.conOtroCodigo;
    };
    quita(enMarcha->m_cuaderno.cuentas);
    for (PerdidasDeRun* una = enMarcha; una != fuera; una = una->m_alrededor)
        quita(una->m_alEmpezar); // or another attempt would bring them back
}

PerdidasDeRun::PorReloj::PorReloj() { porReloj = true; }
PerdidasDeRun::PorReloj::~PorReloj() { porReloj = false; }

bool PerdidasDeRun::SeDice(const QString& perdidas) const
{
    static thread_local QHash<QString, QDate> dichas;
    const QDate hoy = QDate::currentDate();
    // The same text is told once a day on a thread: the first time the old date is null, later
    // that day it is today, and tomorrow it differs again. Other numbers make another text, which
    // is told.
    return !m_porReloj || std::exchange(dichas[perdidas], hoy) != hoy;
}

PerdidasDeRun::DeFuera::DeFuera() : m_leyendo(GetCuaderno().leyendo) { ++m_leyendo; }
PerdidasDeRun::DeFuera::~DeFuera()
{
    // Readings can be nested, so only the last one to end outside of a run empties the notebook.
    if (!--m_leyendo && !enMarcha)
        GetCuaderno() = {}; // which nobody is told
}

void PerdidasDeRun::AnotaLeido()
{
    if (enMarcha) // outside of a run nothing would end it
        enMarcha->m_cuaderno.cuentas.leido = true;
}

void PerdidasDeRun::AnotaTecleado(const QString& texto)
{
    // Escribe knows a typed text by its contents alone: an equal text that the run has from
    // elsewhere counts as typed, too.
    if (enMarcha)
        enMarcha->m_cuaderno.tecleados.insert(texto);
}

void PerdidasDeRun::Cuenta::Anota(const std::function<QString()>& cual)
{
    // Only the first asks for its words, so a costly cual, such as one that looks for a reason,
    // does not run for the others.
    if (!cuantos++)
        primero = cual();
}

// What is written

namespace {

using Campo = ZCDisenoTabla::Campo;

/// Reads a text from outside as the value that a field holds, the same wherever it is read. False when it is not, from
/// end to end, such a value.
bool Entiende(const Campo& campo, const QString& escrito, ZCDato& valor)
{
    const QString texto = escrito.trimmed();
    // Another language would read another day, or none.
    const bool seguro = !texto.contains(QLatin1Char('/'));
    // 03/04/2024 is the 3rd of April in Spanish. Where valor gives the 4th of March the two
    // differ, and the text counts as not understood.
    static const QLocale castellano(QLocale::Spanish);
    QDateTime momento;
    switch (campo.tipo) {
    case tcNumerico: {
        ZCDecimal numero;
        numero = texto;
        // What is no number is not equal to itself.
        if (numero != numero)
            return false;
        valor = numero;
        return true;
    }
    case tcBooleano:
        return EsCierto(valor) || (!texto.isEmpty() && QStringLiteral("NF0").contains(texto.at(0).toUpper()));
    case tcFecha: {
        const QDate aqui = valor.GetFecha();
        if (LeeTiempo(texto, momento)) {
            valor = momento.date();
            return true;
        }
        return aqui.isValid() &&
               (seguro || aqui == StringToDate(texto, castellano.dateFormat(QLocale::ShortFormat), castellano));
    }
    case tcTiempo: {
        const QDateTime aqui = valor.GetTiempo();
        if (LeeTiempo(texto, momento)) {
            valor = momento;
            return true;
        }
        return aqui.isValid() &&
               (seguro || aqui == StringToDateTime(texto, castellano.dateTimeFormat(QLocale::ShortFormat), castellano));
    }
    case tcHora: return valor.GetHora().isValid();
    default: return true;
    }
}

QString GetTextoDe(const ZCRegistro& registro, int i)
{
    QString texto;
    registro.GetCampo(i, texto);
    return texto;
}

/// The field would hold the largest number that it can instead; or 0 for less than that, without a sign, which is what
/// many want of what they have computed.
bool NoCabe(const Campo& campo, const ZCDecimal& numero, bool deFuera)
{
    // With a maximo of 9999, an entero of 9999 still fits and 10000 does not. Less than 0 counts
    // only with deFuera, and in a field without a sign.
    i128 entero;
    return (deFuera && !campo.signo && numero < 0) ||
           (EnteroDeNumero(numero, campo.decimales, 0, campo.maximo + 1, entero) && entero > campo.maximo);
}

/// What stands for nothing: no letter, and no digit but zeros.
bool DiceNada(const QString& texto)
{
    // So "0,00", "-" and an empty text say nothing, but "n/a" and "0,5" say something. What says
    // nothing is not counted when it could not be understood.
    return std::none_of(texto.cbegin(), texto.cend(),
                        [](QChar c) { return c.isLetter() || (c.isDigit() && c.digitValue()); });
}

} // namespace

void PerdidasDeRun::Escribe(ZCFicha& ficha, int i, ZCDato valor, const std::function<void(const ZCDato&)>& escribe,
                            const ZCFormula& de)
{
    Cuaderno& cuaderno = GetCuaderno();
    const Campo* campo = ficha.GetRegistro()->GetDiseno().BuscaCampo(i);
    const bool seCuenta = cuaderno.EsDeFuera() || CuentaLoSuyo();
    // A number below 0 in a field without a sign counts as lost when it was read, but not when a
    // formula of type otra computes it from fields.
    if (seCuenta && campo && campo->tipo == tcNumerico && valor.GetTipo() != ZCDato::Texto &&
        NoCabe(*campo, valor.GetValor(),
               cuaderno.EsDeFuera() && (de.GetTipo() != ZCFormula::otra || de.GetCampos().isEmpty()))) {
        cuaderno.cuentas.sinSitio.Anota(
            [&] { return valor.GetTexto() + QStringLiteral(" (") + campo->id.GetTexto() + QLatin1Char(')'); });
        cuaderno.cuentas.deAqui |= !cuaderno.EsDeFuera();
    }
    // Here goes what does not come from outside, and fields that are not legible or are objects. A
    // typed text gets the same care in an alphabetic field as one that was read.
    if (!campo || !cuaderno.EsDeFuera() || !campo->legible || campo->EsObjeto()) {
        const bool tecleado = campo && campo->legible && valor.GetTipo() == ZCDato::Texto &&
                              cuaderno.tecleados.contains(valor.GetTexto());
        if (tecleado && campo->EsAlfabetico()) {
            EscribeTexto(*ficha.GetRegistro(), i, valor, escribe);
            return;
        }
        escribe(valor);
        // With the beginning of a code a link leads to somebody else.
        const QString texto = seCuenta && campo && campo->enlace == cpMaestro && valor.GetTipo() == ZCDato::Texto
                                  ? valor.GetTexto()
                                  : QString();
        // Without campo the text is empty, and 0 is not greater than 0, so campo is not touched. A
        // text that fits needs no look at what was stored.
        if (texto.size() > (campo ? campo->longitud : 0) && campo->EsAlfabetico() &&
            Parecido(GetTextoDe(*ficha.GetRegistro(), i), texto, campo->tipo) == parecidoComienzo) {
            ++cuaderno.cuentas.cortados;
            cuaderno.cuentas.deAqui |= !cuaderno.EsDeFuera();
        }
        if (tecleado) {
            ZCDato guardado;
            ficha.GetRegistro()->GetCampo(i, guardado);
            AnotaSiPierde(guardado, valor.GetTexto());
        }
        return;
    }
    const ZCRegistro& registro = *ficha.GetRegistro();
    if (campo->EsAlfabetico())
        EscribeTexto(registro, i, valor, escribe);
    else if (valor.GetTipo() == ZCDato::Texto)
        EscribeLeido(registro, i, valor, escribe);
    else
        escribe(valor);
    if (valor.GetTipo() != ZCDato::Texto || valor.IsEmpty())
        return;
    // Just the field is noted. Its value is looked at when the record has been stored, since it
    // may change until then.
    if (campo->enlace == cpMaestro)
        cuaderno.cuentas.enlaces.insert({ficha.GetTabla(), i});
    // As the field holds it, which is how the Operacion that stores the record looks it up.
    if (i == registro.GetDiseno().GetCampoCodigo())
        cuaderno.leido.codigos[ficha.GetTabla()].insert(GetTextoDe(registro, i));
}

void PerdidasDeRun::EscribeLeido(const ZCRegistro& registro, int i, const ZCDato& valor,
                                 const std::function<void(const ZCDato&)>& escribe)
{
    const QString texto = valor.GetTexto();
    ZCDato leido = valor;
    // leido becomes a number or a moment where Entiende sets one; otherwise it stays the text, and
    // is written even when it was not understood.
    bool bien = Entiende(registro.GetDiseno().GetCampo(i), texto, leido);
    escribe(leido);
    ZCDato guardado;
    registro.GetCampo(i, guardado);
    // A number must come back equal, so one that the field has rounded or limited counts as well.
    // Of a date it is enough that something was stored.
    switch (registro.GetDiseno().GetCampo(i).tipo) {
    case tcNumerico: bien = bien && guardado == leido; break;
    case tcFecha:
    case tcTiempo: bien = bien && !guardado.IsEmpty(); break;
    default: break;
    }
    if (!bien && !DiceNada(texto))
        GetCuaderno().cuentas.malEntendidos.Anota([&] { return texto.left(letrasNombradas); });
}

void PerdidasDeRun::AnotaVariable(const ZCDato& variable, const QString& escrito)
{
    if (GetCuaderno().EsDeFuera()) // what people answer may only be looked at there
        AnotaSiPierde(variable, escrito);
}

// Judges by the look of the text. 12,50 would end at its comma and counts; 12,00 loses nothing
// that way and does not, nor does 12.50. 1.234,00 counts, for it has a second sign.
void PerdidasDeRun::AnotaSiPierde(const ZCDato& guardado, const QString& escrito)
{
    // A number ends there at its comma, or at the second sign. Headings and whole lines are taken that way, too.
    static const QRegularExpression cortado(
        QStringLiteral("^\\s*[-+]?\\d+([,\\s]\\d*[1-9]|[.,\\s]\\d+[.,\\s]\\d)[\\d.,\\s]*[€%\\s]*$"));
    // A date that came out empty counts only when the text looks like one: 31/02/2024 does, a
    // heading in words does not.
    static const QRegularExpression dia(QStringLiteral("^[\\d\\s./:-]+$"));
    const bool pierde = guardado.GetTipo() == ZCDato::Numero  ? cortado.match(escrito).hasMatch()
                        : guardado.GetTipo() == ZCDato::Fecha ? guardado.IsEmpty() && dia.match(escrito).hasMatch()
                                                              : false;
    if (pierde && !DiceNada(escrito))
        GetCuaderno().cuentas.malEntendidos.Anota([&] { return escrito.left(letrasNombradas); });
}

// Works for texts from outside and for typed ones. The letters are fitted before escribe runs, and
// the losses are counted behind it, since a cut shows only in what the field gives back.
void PerdidasDeRun::EscribeTexto(const ZCRegistro& registro, int i, ZCDato valor,
                                 const std::function<void(const ZCDato&)>& escribe)
{
    const EMITipoCampo tipo = registro.GetDiseno().GetCampo(i).tipo;
    QString texto = valor.GetTexto();
    const auto admite = LetrasDelAlfabeto(tipo);
    IgualaLetras(texto, admite);
    if (valor.GetTipo() == ZCDato::Texto)
        valor = texto;
    escribe(valor);

    Cuentas& cuentas = GetCuaderno().cuentas;
    if (texto.contains(QChar::ReplacementCharacter))
        ++cuentas.ilegibles;
    bool faltan = false;
    for (const QChar c : qAsConst(texto)) {
        // A replacement character stands for a letter that was lost in reading, and has its own
        // count above.
        if (!admite || admite(c) || c == QChar::ReplacementCharacter)
            continue;
        faltan = true;
        if (!cuentas.letras.contains(c) && cuentas.letras.size() < letrasNombradas)
            cuentas.letras += c;
    }
    cuentas.sinLetras += faltan;
    const bool cortado = Parecido(GetTextoDe(registro, i), texto, tipo) == parecidoComienzo;
    cuentas.cortados += cortado;
    cuentas.deAqui |= (faltan || cortado) && !GetCuaderno().EsDeFuera();
}

void PerdidasDeRun::AnotaEsperada(ZCFicha& ficha)
{
    if (!enMarcha)
        return;
    GetCuaderno().esperadas.removeAll(nullptr);
    GetCuaderno().esperadas.append(&ficha);
}

void PerdidasDeRun::AnotaSaltada(const QString& que)
{
    GetCuaderno().cuentas.saltadas.Anota([&que] { return que; });
}

void PerdidasDeRun::AnotaSinTransaccion(const ZCRegistro& registro)
{
    if (CuentaLoSuyo())
        GetCuaderno().cuentas.sinTransaccion.Anota([&registro] { return IdentificaFicha(registro); });
}

// What is stored

static thread_local int operacionesDeRun = 0;
bool PerdidasDeRun::Operacion::HayUna() { return operacionesDeRun; }
PerdidasDeRun::Operacion::~Operacion() { operacionesDeRun -= !m_callada; }

// Has to be made before the record is stored: it keeps whether there were changes, and the code
// that a new record asks for. For an expected record m_conRespuesta is false, so that its refusal
// is not passed over. Inside a rule, an operation without an answer is left out of HayUna, and the
// destructor lowers the count by the same condition.
PerdidasDeRun::Operacion::Operacion(ZCProcesador& procesador, ZCFicha& ficha, EQue que, bool conRespuesta)
    : m_procesador(procesador), m_ficha(ficha), m_que(que), m_cambia(ficha.GetRegistro()->HaCambiado()),
      m_esperada(que == Alta && !deRegla && GetCuaderno().esperadas.contains(&ficha)),
      m_conRespuesta(conRespuesta && !m_esperada), m_callada(deRegla && !conRespuesta)
{
    operacionesDeRun += !m_callada;
    Leido& leido = GetCuaderno().leido;
    const auto codigos = que == Alta ? leido.codigos.find(ficha.GetTabla()) : leido.codigos.end();
    const QString codigo = codigos == leido.codigos.end()
                               ? QString()
                               : GetTextoDe(*ficha.GetRegistro(), ficha.GetRegistro()->GetDiseno().GetCampoCodigo());
    // remove tells whether the code was read from outside, and takes it out, so that it is checked
    // for one record alone.
    if (!codigo.isEmpty() && codigos->remove(codigo))
        m_codigo = codigo;
}

bool PerdidasDeRun::Operacion::Anota(bool hecha) const
{
    hecha ? AnotaHecha() : AnotaRechazada();
    return hecha;
}

/// Its totals may be others by now, and those of the masters that it keeps, in which somebody may be writing.
static void OlvidaTotales(ZCFicha* ficha, ZCFicha& escrita, QSet<ZCFicha*>& vistas)
{
    // Those in vistas are done: masters can lead back to a record already visited, and the walk
    // would not end.
    auto* suya = ficha == &escrita || vistas.contains(ficha) ? nullptr : qobject_cast<ZCFichaEnlaces*>(ficha);
    if (!suya || !suya->GetRegistro())
        return;
    vistas.insert(ficha);
    suya->OlvidaTotales();
    const ZCDisenoTabla::Puntero diseno = suya->GetRegistro()->GetPunteroDiseno();
    for (int i = 0; i < diseno->NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno->GetCampo(i);
        ZCFicha* maestro = campo.enlace == cpNinguno ? nullptr : suya->GetFichaMaestro(campo.id);
        if (!maestro || maestro == &escrita || !maestro->GetRegistro() || !maestro->GetRegistro()->GetDir())
            continue;
        // Another copy of the written record now holds old contents, so InitFichaMaestro is called
        // for it. One with changes of its own keeps them, and just its totals are forgotten.
        if (maestro->GetTabla() == escrita.GetTabla() && !maestro->GetRegistro()->HaCambiado() &&
            suya->EsFichaMaestroDelCampo(i, &escrita))
            suya->InitFichaMaestro(campo.id);
        else
            OlvidaTotales(maestro, escrita, vistas);
    }
}

void PerdidasDeRun::Operacion::AnotaHecha() const
{
    // The run goes on with records that may have got another total by that, or whose masters have.
    QList<ZCFicha*> fichas;
    for (auto i = m_procesador.GetIteratorFichasMemoria(); i.hasNext();)
        fichas.append(i.next().value());
    for (const ZCProcesador* p = &m_procesador; p && p->thread() == m_procesador.thread();
         p = p->m_pProcesadorPadre ? p->m_pProcesadorPadre : p->m_llamador)
        fichas.append(p->GetFicha());
    QSet<ZCFicha*> vistas;
    for (ZCFicha* ficha : qAsConst(fichas))
        OlvidaTotales(ficha, m_ficha, vistas);
    Cuaderno& cuaderno = GetCuaderno();
    Cuentas& cuentas = cuaderno.cuentas;
    Leido& leido = cuaderno.leido;
    const ZCRegistro& registro = *m_ficha.GetRegistro();
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const QString codigo = m_codigo.isEmpty() ? m_codigo : GetTextoDe(registro, diseno.GetCampoCodigo());
    if (codigo != m_codigo) {
        // Another code is a loss only when some record has the one that was read. If 100 was read
        // and 101 stored, a copy with dir 0 and code 100 asks the index, and when it is there "100
        // → 101" is noted.
        const std::unique_ptr<ZCProcesadorFicha> otra(m_procesador.CrearProcesadorFicha(&m_ficha));
        ZCRegistro* pedida = otra ? otra->GetFicha()->GetRegistro() : nullptr;
        if (pedida) {
            *pedida = registro;
            pedida->SetDir(0);
            pedida->SetCampo(diseno.GetCampoCodigo(), m_codigo);
        }
        if (pedida && otra->GetFicha()->ExisteEnIndice(diseno.GetIndiceCodigo()))
            cuentas.conOtroCodigo.Anota([&] { return QStringLiteral("%1 → %2").arg(m_codigo, codigo); });
    }
    for (int i = 0; m_que != Baja && !cuentas.enlaces.isEmpty() && i < diseno.NumeroCampos(); ++i) {
        if (registro.IsEmpty(i) || !cuentas.enlaces.contains({m_ficha.GetTabla(), i}))
            continue;
        const ZCMapObjeto* maestra = GetEstibador()->GetObjeto(moTabla, diseno.GetCampo(i).tablaEnlazada);
        const QByteArray clave =
            maestra ? ZCFicha::GetClaveDelMaestro(registro, i, ZCDisenoTabla::De(maestra)) : QByteArray();
        if (clave.isEmpty())
            continue;
        // A master is kept once, however many records link to it; enlaces holds its position in
        // maestros for each link.
        int cual = leido.posiciones.value({maestra, clave}, -1);
        if (cual < 0) {
            cual = leido.maestros.size();
            leido.posiciones.insert({maestra, clave}, cual);
            leido.maestros.append({maestra, clave, GetTextoDe(registro, i)});
        }
        // enlazados may have gone back while the list has not. When 5 links were undone and
        // enlazados is 0, resize(0) drops the 5, the new one is appended, and both stand at 1.
        leido.enlaces.resize(cuentas.enlazados++);
        leido.enlaces.append(cual);
    }
}

void PerdidasDeRun::Operacion::AnotaRechazada() const
{
    const auto motivo = [&] {
        ZCRegistro& registro = *m_ficha.GetRegistro();
        const zdir n = registro.GetDir(); // a copy keeps that of the record that it comes from
        if (m_que == Alta)
            registro.SetDir(0);
        const QString porque = m_procesador.GetMotivoRechazo(m_ficha);
        registro.SetDir(n);
        return porque;
    };
    const auto cual = [&] { return IdentificaFicha(*m_ficha.GetRegistro()) + QLatin1String(": ") + motivo(); };
    const MotivoDeRegla ultimo = MotivoDeRegla::GetUltimo();
    Cuaderno& cuaderno = GetCuaderno();
    Cuentas& cuentas = cuaderno.cuentas;
    // A refused record from outside counts with its reason, whether or not the run looks at the
    // answer. In a rule it goes on, since the rule has to learn of it, too.
    if (m_que != Baja && cuaderno.EsDeFuera()) {
        cuentas.rechazadas.Anota(motivo);
        if (!deRegla)
            return;
    }
    const quint16 error = m_ficha.GetRegistro()->GetError();
    // A rule keeps the first refusal: once m_dejada has a level, later ones are passed over.
    if (m_conRespuesta || EsRespuesta(error) || (deRegla ? deRegla->m_dejada.nivel != 0 : !CuentaLoSuyo()))
        return;
    // Without a rule it is counted for the end. In a rule it becomes the reason of that rule: the
    // last one as it stands when a trigger has refused, or else one that names the record.
    if (!deRegla) {
        if (m_que == Alta)
            cuentas.rechazadas.Anota(m_esperada ? std::function<QString()>(cual) : motivo);
        else
            (m_que == Baja ? cuentas.sinEliminar : cuentas.sinCambiar).Anota(cual);
        // sinCambiar and sinEliminar need no mark, for GetPerdidas works out deFuera before it
        // comes to them.
        cuentas.deAqui |= m_que == Alta;
    } else if (error == ErrorZatp::errorFichaRechazadoPorTrigger)
        deRegla->m_dejada = ultimo;
    else
        deRegla->m_dejada = MotivoDeRegla::DeOtra(NombraFicha(*m_ficha.GetRegistro()), motivo());
}

// Whether the refusal is an answer that a run can expect, and not a loss.
bool PerdidasDeRun::Operacion::EsRespuesta(quint16 error) const
{
    switch (m_que) {
    case Alta:
        // Many have no parent, or are there already. Only its rules can say that a new record must not be.
        return error == ErrorZatp::errorCodigoYaExiste || (error == ErrorZatp::errorKeyYaExiste && !m_esperada) ||
               (deRegla && error != ErrorZatp::errorFichaRechazadoPorTrigger && error != ErrorZatp::errorProceso);
    case Cambio:
        if (!m_cambia)
            return true;
        break;
    case Baja:
        if (deRegla && !deRegla->m_anterior && error == ErrorZatp::errorFichaTieneHistoricos)
            return true; // who cleans up behind a change leaves what is in use
        break;
    }
    // Any other error is a true refusal. With none, or a missing record, it is looked up again by
    // its dir: when it is gone that is an answer, and when it can still be read something else was
    // missing.
    if (error && error != ErrorZatp::errorFichaInexistente)
        return false;
    // The run may have deleted it itself. Only its master may be missing, too.
    const std::unique_ptr<ZCProcesadorFicha> otra(m_procesador.CrearProcesadorFicha(&m_ficha));
    return !otra || !otra->GetFicha()->Leer(m_ficha.GetRegistro()->GetDir());
}

// What is told

PerdidasDeRun::Cuenta PerdidasDeRun::GetSinMaestro(ZCProcesador& procesador) const
{
    // Asked at the end, so that masters which the run has stored after the links are found. Each
    // table is searched once, with all its keys.
    const Leido& leido = m_cuaderno.leido;
    const int enlazados = m_cuaderno.cuentas.enlazados;
    Cuenta faltan;
    QHash<const ZCMapObjeto*, ZCKeyArray> buscadas;
    QVector<bool> pedidos(leido.maestros.size());
    for (int i = 0; i < enlazados; ++i) {
        const int cual = leido.enlaces.at(i);
        if (std::exchange(pedidos[cual], true))
            continue;
        const Enlazado& uno = leido.maestros.at(cual);
        if (!buscadas.contains(uno.tabla))
            buscadas.insert(uno.tabla, ZCKeyArray(uno.clave.size()));
        buscadas[uno.tabla].Add(uno.clave);
    }
    for (auto tabla = buscadas.begin(); tabla != buscadas.end(); ++tabla) {
        const std::unique_ptr<ZCProcesadorFicha> maestros(procesador.CrearProcesadorFicha(tabla.key()->GetFullID()));
        auto* ficha = maestros ? qobject_cast<ZCFichaEnlaces*>(maestros->GetFicha()) : nullptr;
        ZCTabladir halladas;
        ZCKeyArray noHalladas(tabla->Keylen());
        if (ficha) // what cannot be asked is not said to be missing
            ficha->BuscaMultiLeeKeyCodigo(*tabla, halladas, noHalladas);
        *tabla = noHalladas;
    }
    // Counts links, not masters: with 5 links to two masters, of which the one with 3 links is
    // missing, it gives 3 and the code of that master.
    for (int i = 0; i < enlazados; ++i) {
        const Enlazado& uno = leido.maestros.at(leido.enlaces.at(i));
        if (buscadas.value(uno.tabla).Contiene(uno.clave))
            faltan.Anota([&] { return uno.codigo; });
    }
    return faltan;
}

/// A process that is run for each record of a list leaves out the same each time.
static bool AcabaDeDecirse(const QString& que)
{
    using Reloj = std::chrono::steady_clock;
    static std::mutex mutex;
    static QHash<QString, Reloj::time_point> dichas; // when last
    const std::lock_guard<std::mutex> cierre(mutex);
    const auto ahora = Reloj::now(), antes = dichas.value(que);
    // Noted even when it is not told, so the minute starts again each time: asked every 30
    // seconds, it is told the first time, and then not until it has paused for a minute.
    dichas.insert(que, ahora);
    return antes != Reloj::time_point() && ahora - antes < std::chrono::minutes(1);
}

PerdidasDeRun::Perdidas PerdidasDeRun::GetPerdidas(ZCProcesador& procesador) const
{
    if (m_llamada)
        return {};
    const Cuentas& cuentas = m_cuaderno.cuentas;
    QStringList partes;
    // A function runs for every row of a list, and mostly has nothing to tell.
    const auto anota = [&partes](const Cuenta& cuenta, const char* frase) {
        // The form of arg with two texts fills both places at once, so a %1 inside primero stays
        // as it is.
        if (cuenta.cuantos)
            partes.append(ZCProcesador::tr(frase).arg(QString::number(cuenta.cuantos), cuenta.primero));
    };
    anota(cuentas.rechazadas, QT_TRANSLATE_NOOP("ZCProcesador", "Fichas que no se han guardado: %1. La primera: %2"));
    anota(cuentas.conOtroCodigo,
          QT_TRANSLATE_NOOP("ZCProcesador",
                            "Fichas con otro código que el leído, porque ya lo tenía otra: %1. La primera: %2"));
    anota(GetSinMaestro(procesador),
          QT_TRANSLATE_NOOP("ZCProcesador", "Enlaces con fichas que todavía no existen: %1. El primero: %2"));
    anota(cuentas.malEntendidos,
          QT_TRANSLATE_NOOP("ZCProcesador", "Números y fechas que no se han entendido como estaban escritos: "
                                            "%1. El primero: %2"));
    anota(cuentas.sinSitio,
          QT_TRANSLATE_NOOP("ZCProcesador",
                            "Números que no caben en su campo, y han quedado en su máximo o en 0: %1. El "
                            "primero: %2"));
    if (cuentas.cortados)
        partes.append(
            ZCProcesador::tr("Textos que no cabían en su campo, y han perdido el final: %1").arg(cuentas.cortados));
    if (cuentas.sinLetras)
        partes.append(ZCProcesador::tr("Textos con letras que no caben en su campo, y han quedado en blanco: %1 (%2)")
                          .arg(QString::number(cuentas.sinLetras), cuentas.letras.simplified()));
    if (cuentas.ilegibles)
        partes.append(ZCProcesador::tr("Textos con letras que no se han podido leer: %1").arg(cuentas.ilegibles));
    // Has to stand here: the parts that can come from data outside are in partes by now, and those
    // that follow must not change the answer.
    const bool deFuera = !partes.isEmpty() && !cuentas.deAqui;
    anota(cuentas.sinCambiar,
          QT_TRANSLATE_NOOP("ZCProcesador", "Fichas que no se han podido cambiar: %1. La primera: %2"));
    anota(cuentas.sinEliminar,
          QT_TRANSLATE_NOOP("ZCProcesador", "Fichas que no se han podido eliminar: %1. La primera: %2"));
    anota(cuentas.sinTransaccion,
          QT_TRANSLATE_NOOP("ZCProcesador", "Fichas que el guion ha escrito sin transacción, y no se han guardado: %1. "
                                            "Ábrala antes con theRoot.beginTrans(), y ciérrela con "
                                            "theRoot.commitTrans(). La primera: %2"));
    // User, process and what was skipped first: when one of these is another, it is told at once.
    const auto aQuienYQue = [&] {
        const ZCMapObjeto* principal = procesador.m_pMOMain;
        return procesador.CalcularFormula(ZCFormula(QStringLiteral("sysUserName"))).GetTexto() + QLatin1Char('\n') +
               (principal ? principal->GetFullID().GetTexto() : QString()) + cuentas.saltadas.primero;
    };
    if (cuentas.saltadas.cuantos && !AcabaDeDecirse(aQuienYQue()))
        anota(cuentas.saltadas, QT_TRANSLATE_NOOP("ZCProcesador", "Lo que el servidor no puede hacer, y se ha "
                                                                  "saltado: %1. Lo primero: %2"));
    // The last value is true even when the text was left out because it had just been told.
    return {partes.join(QLatin1Char('\n')), deFuera, cuentas.saltadas.cuantos > 0};
}
