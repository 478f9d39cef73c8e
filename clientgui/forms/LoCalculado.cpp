/*
 * Keeps track of which fields of a record handlers have calculated, so that a merge with what
 * others have stored can calculate again just what depends on it. Anota and Teclea feed two
 * stores: the events in the order of their last run, and for each calculated field who wrote it
 * last and whether that covers something typed. AlMezclar then sets purely calculated fields back,
 * merges, picks the events affected and raises them again. Fields are compared as bytes of the
 * record's buffer, so every earlier copy must have the same layout.
 */
#include "clientgui/forms/LoCalculado.h"

#include "clientgui/runner/ZCPVControl.h"
#include "core/records/ZCFicha.h"

#include <QScopeGuard>

#include <algorithm>

static QByteArray BytesDe(const QByteArray& bytes, const ZCRegistro& registro, int i)
{
    const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
    return bytes.mid(campo.posicion, campo.longitud);
}

/// The stored fields that differ. Contents have marks of their own, and other bytes once somebody has stored them.
static QSet<int> CamposDistintos(const QByteArray& antes, const ZCRegistro& registro, bool guardados = false)
{
    QSet<int> distintos;
    for (int i = 0; i < registro.GetDiseno().NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
        if (campo.longitud && (guardados || !campo.EsObjeto()) &&
            BytesDe(antes, registro, i) != BytesDe(registro.GetBuffer(), registro, i))
            distintos.insert(i);
    }
    return distintos;
}

/// What handlers have written, also where it was the same before.
static QSet<int> CamposEscritos(const ZCRegistro::Usados& usados, const QByteArray& antes, const ZCRegistro& registro)
{
    // Comparing bytes misses a handler that writes the value already there, and the marks of use
    // add it.
    QSet<int> escritos = CamposDistintos(antes, registro);
    for (size_t i = 0; i < usados.size(); ++i)
        if (usados[i] & ZCRegistro::escrito)
            escritos.insert(int(i));
    return escritos;
}

/// Whether handlers have read or written one of the fields.
static bool HaUsado(const LoCalculado::Aviso& aviso, const QSet<int>& campos)
{
    return campos.intersects(aviso.escritos) || std::any_of(campos.cbegin(), campos.cend(), [&](int i) {
               return size_t(i) < aviso.usados->size() && (*aviso.usados)[size_t(i)];
           });
}

void LoCalculado::Olvida()
{
    m_avisos.clear();
    m_campos.clear();
}

void LoCalculado::Teclea(const QByteArray& antes, const ZCRegistro& registro)
{
    // A calculated field that is typed over becomes a typed one, which Repon leaves alone. Others
    // need no entry, as GetAntes finds them by comparing with the old buffer.
    if (!m_campos.isEmpty())
        for (const int i : CamposDistintos(antes, registro))
            if (m_campos.contains(i))
                m_campos.insert(i, {nullptr, true});
}

LoCalculado::Escrito LoCalculado::GetAntes(int i, const QByteArray& antes, const ZCRegistro& registro) const
{
    // Without an entry, a field counts as typed if it already differed from the old buffer before
    // the handlers ran. Old 10, typed 12, rounded to 13 by a handler: typed. Old 100, still 100
    // before, then 120: only calculated.
    return m_campos.value(i, {nullptr, BytesDe(antes, registro, i) != BytesDe(registro.GetOldBuffer(), registro, i)});
}

void LoCalculado::Anota(const QByteArray& antes, const ZCRegistro& registro, Aviso aviso)
{
    aviso.escritos = CamposEscritos(*aviso.usados, antes, registro);
    // "Value changed" is kept even when its handlers wrote nothing.
    if (aviso.escritos.isEmpty() && aviso.signal != sgValueChanged)
        return;
    for (const int i : qAsConst(aviso.escritos))
        m_campos.insert(i, {aviso.editor, GetAntes(i, antes, registro).sobreLoTecleado});
    // Each event is listed once, at the place of its last run. Its written fields add up over all
    // runs, while `usados` is that of the latest.
    const int n = m_avisos.indexOf(aviso);
    if (n >= 0)
        aviso.escritos += m_avisos.takeAt(n).escritos;
    m_avisos.append(aviso);
    if (registro.GetBuffer() == registro.GetOldBuffer()) // he has taken it back
        Olvida();
}

bool LoCalculado::AlMezclar(ZCFicha& ficha, const std::function<void()>& mezcla,
                            const std::function<bool(const Aviso&)>& emite)
{
    ZCRegistro& registro = *ficha.GetRegistro();
    const QList<Aviso> avisos = Mezcla(registro, mezcla);
    if (avisos.isEmpty())
        return true;
    ficha.CheckAllFichasMaestros();
    for (const Aviso& aviso : avisos) {
        const QByteArray antes = registro.GetBuffer();
        bool sigue = false;
        const auto usados = ZCPVControl::GetUsados(&ficha, [&] { sigue = emite(aviso); });
        // The record may have gone, so nothing here touches it after a refusal.
        if (!sigue)
            return false;
        // This comes before the marks are stored, as it may put back values that the handlers have
        // just written over.
        AnotaOtraVez(antes, registro, aviso.editor);
        // The event is looked up anew because the list can change while handlers run; the loop
        // goes over a copy.
        const int n = m_avisos.indexOf(aviso);
        if (n >= 0 && usados) {
            m_avisos[n].usados = usados;
            m_avisos[n].escritos += CamposEscritos(*usados, antes, registro);
        }
    }
    ficha.CheckAllFichasMaestros();
    return true;
}

QList<LoCalculado::Aviso> LoCalculado::Mezcla(ZCRegistro& registro, const std::function<void()>& mezcla) const
{
    const QByteArray calculado = registro.GetBuffer();
    // Calculated fields go back to their old values, so the merge does not take them for typed
    // ones.
    Repon(registro, registro.GetOldBuffer(), {});
    const QByteArray tecleado = registro.GetBuffer();
    QSet<int> otros;
    {
        // When the merge changes nothing, the calculated values return at the end of this block,
        // and no event is repeated.
        const auto repon = qScopeGuard([&] {
            if (registro.GetBuffer() == tecleado)
                registro.SetBufferOnlyNew(calculado);
        });
        mezcla();
        otros = CamposDistintos(tecleado, registro, true);
    }
    if (otros.isEmpty())
        return {};
    // Who has used what is another now calculates once more: he may have written it by lines that are others, too. With
    // him goes who has used what he writes, or has written later what he uses.
    QVector<bool> repiten(m_avisos.size());
    for (int n = 0; n < m_avisos.size(); ++n) {
        const Aviso& aviso = m_avisos.at(n);
        bool repite = HaUsado(aviso, otros);
        // An earlier event that repeats may overwrite what this later one wrote, or have used it,
        // so this one has to run after it again.
        for (int antes = 0; antes < n && !repite; ++antes)
            repite = repiten.at(antes) && HaUsado(m_avisos.at(antes), aviso.escritos);
        if (repite && !std::exchange(repiten[n], true)) {
            otros += aviso.escritos;
            // The search starts over, as the fields just added may concern events already passed.
            // With a new price, the event that reads it and writes the amount repeats, then the
            // one that makes a total of the amount. Each restart marks one more event, so it ends.
            n = -1;
        }
    }
    // Fields that will be calculated again keep their merged values. A handler that adds 5 to a
    // stored 100 thus arrives at 105 once more, not at 110.
    Repon(registro, calculado, otros);
    QList<Aviso> avisos;
    for (int n = 0; n < m_avisos.size(); ++n)
        if (repiten.at(n))
            avisos.append(m_avisos.at(n));
    return avisos;
}

void LoCalculado::Repon(ZCRegistro& registro, const QByteArray& bytes, const QSet<int>& menos) const
{
    // Fields where something typed was covered are skipped, since going back would lose what
    // people entered.
    for (auto i = m_campos.cbegin(); i != m_campos.cend(); ++i)
        if (!i->sobreLoTecleado && !menos.contains(i.key()))
            registro.SetCampoFromBuffer(i.key(), BytesDe(bytes, registro, i.key()));
}

void LoCalculado::AnotaOtraVez(const QByteArray& antes, ZCRegistro& registro, const QWidget* editor)
{
    for (const int i : CamposDistintos(antes, registro)) {
        const Escrito escrito = GetAntes(i, antes, registro);
        // If a total was typed as 50 after the handlers had run, and they now make it 40, it
        // returns to 50. Only the editor whose handlers were the last to write over a typed value
        // may do so again.
        if (escrito.sobreLoTecleado && escrito.editor != editor)
            registro.SetCampoFromBuffer(i, BytesDe(antes, registro, i));
        else
            m_campos.insert(i, {editor, escrito.sobreLoTecleado});
    }
}
