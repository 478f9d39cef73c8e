/*
 * Computes what a list shows for each record and formula without making the painter wait. Get
 * looks first in m_aparte, which the reader's callback fills, then computes from the caches if
 * everything on the formula's path is there, and otherwise answers with a placeholder. When the
 * reader has news, leidas asks for a repaint and Get is called again. Init must come first, since
 * it sets the list and the formulas; Recarga drops the stored values.
 */
#include "clientgui/runner/ContenidoDeFichas.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/values/Lectura.h"

// The callback uses members that are constructed after the reader, so it must not run while the
// reader is being constructed.
ContenidoDeFichas::ContenidoDeFichas(QObject* padre, bool valores)
    : QObject(padre), m_valores(valores),
      m_lector(
          [this](zdir dir, int formula) {
              ZCClientFicha& ficha = m_lector.GetFicha();
              const Lectura lectura;
              // Lee works on the reader's one record, so dir has to be loaded into it first. If
              // the reading stays incomplete, an earlier value is kept, or else the placeholder is
              // stored.
              const QVariant valor = ficha.Leer(dir) ? Lee(m_contenidos.at(formula)) : QVariant();
              // What could not be read is not empty.
              m_aparte.insert({dir, formula}, lectura.Completa() ? valor : m_aparte.value({dir, formula}, EnCamino()));
          },
          this)
{
    connect(&m_lector, &LectorDeCeldas::leidas, this, &ContenidoDeFichas::leidas);
    connect(&m_lector, &LectorDeCeldas::cambiada, this, [this](zdir dir) {
        for (int i = 0; i < m_contenidos.size(); ++i)
            m_aparte.remove({dir, i});
    });
}

void ContenidoDeFichas::Init(ZCProcesadorListaClient* procesador, const QVector<ZCFormula>& formulas)
{
    // The place of a formula in the vector is the number by which Get and m_aparte know it.
    // Formulas are appended, so a further Init would number its own after the earlier ones.
    m_procesador = procesador;
    for (const ZCFormula& formula : formulas)
        m_contenidos.append(ContenidoResuelto(formula, procesador->GetTabla()));
    m_lector.Init(procesador);
}

QVariant ContenidoDeFichas::EnCamino() const { return m_valores ? QVariant() : QVariant(QStringLiteral("...")); }

void ContenidoDeFichas::Recarga()
{
    m_aparte.clear();
    m_lector.Recarga();
}

QVariant ContenidoDeFichas::Get(int posicion, int formula)
{
    // Negative positions are ruled out before the cast, which would make huge numbers of them.
    if (!m_procesador || posicion < 0 || unsigned(posicion) >= m_procesador->GetTabladir().count())
        return {};
    // Stored by record and not by position, so that the values stay right when the list changes
    // its order.
    const auto aparte = m_aparte.constFind({m_procesador->GetTabladir().at(unsigned(posicion)), formula});
    if (aparte != m_aparte.constEnd()) {
        m_lector.Repasa(aparte.key().first, formula);
        return *aparte;
    }
    const ContenidoResuelto& contenido = m_contenidos.at(formula);
    if (contenido.formula.isEmpty())
        return {};
    QVariant valor;
    Puerta([&] {
        const LectorDeCeldas::EFila fila = m_lector.LeeFila(posicion);
        if (fila == LectorDeCeldas::NoExiste)
            return;
        // EstaAqui comes last because it looks at the record that LeeFila has just loaded. Lee is
        // reached only if nothing on its path is missing.
        valor =
            fila == LectorDeCeldas::Leida && m_lector.EstaAqui(contenido.camino, m_lector.GetFicha(), posicion, formula)
                ? Lee(contenido)
                : EnCamino();
    });
    return valor;
}

bool ContenidoDeFichas::TieneFicha(int posicion)
{
    // A position outside the list has nothing to wait for, and so counts as ready.
    if (!m_procesador || posicion < 0 || unsigned(posicion) >= m_procesador->GetTabladir().count())
        return true;
    const zdir dir = m_procesador->GetTabladir().at(unsigned(posicion));
    bool tiene = true;
    Puerta([&] {
        const LectorDeCeldas::EFila fila = m_lector.LeeFila(posicion);
        // A record that does not exist is ready too. In the loop, &= goes on after a missing
        // formula, where && would stop asking.
        tiene = fila != LectorDeCeldas::EnCamino;
        // All are asked for at once.
        for (int i = 0; fila == LectorDeCeldas::Leida && i < m_contenidos.size(); ++i)
            tiene &= m_aparte.contains({dir, i}) ||
                     m_lector.EstaAqui(m_contenidos.at(i).camino, m_lector.GetFicha(), posicion, i);
    });
    return tiene;
}

// Formulas that are a mere path to a field skip the calculator, so that pictures, special items
// and long texts can be handled by the kind of field. The others are computed, and with m_valores
// everything is.
QVariant ContenidoDeFichas::Lee(const ContenidoResuelto& contenido)
{
    if (m_valores)
        return m_lector.GetFicha().GetCalculador()->Calcular(contenido.formula).GetTexto();
    if (contenido.ruta.isEmpty())
        return TextoLeido(m_lector.GetFicha().GetCalculador()->Calcular(contenido.formula));
    int i = -1;
    ZCClientFicha* final = &m_lector.GetFicha();
    // A path with dots leads to another record, and Sigue sets i to the field there; a single name
    // is a field of this record. If the path leads nowhere, final is null and an empty text is
    // returned.
    if (contenido.ruta.contains(QLatin1Char('.')))
        final = qobject_cast<ZCClientFicha*>(final->Sigue(contenido.ruta, i));
    else
        i = final->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(contenido.ruta));
    const ZCDisenoTabla::Campo* campo = final ? final->GetRegistro()->GetDiseno().BuscaCampo(i) : nullptr;
    if (!campo)
        return QString();
    if (contenido.especial) {
        const QVariant suyo = LeeItem(*final, i, contenido.especial == 1);
        return suyo.isValid() ? suyo : QImage();
    }
    if (campo->EsObjeto() && campo->objeto == coDibujo)
        return m_lector.LeeDibujo(*final, campo->id);
    if (!campo->EsObjeto())
        return TextoLeido(*final, i);
    // Rich text may be longer before it is cut, but both kinds are cut to 100: a rich text of 140
    // characters stays whole, one of 151 shows its first 100 and the dots.
    constexpr int maximo = 100, maximoEnriquecido = 150;
    QString texto;
    final->GetCampo(i, texto);
    if (!m_enteros && texto.size() > (campo->objeto == coTextoEnriquecido ? maximoEnriquecido : maximo))
        texto = texto.left(maximo) + tr("...");
    return texto;
}

#include "moc_ContenidoDeFichas.cpp"
