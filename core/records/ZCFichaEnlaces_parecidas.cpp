#include "core/formula/ZCCalculador.h"
#include "core/kinds/Indice.h"
#include "core/records/Claves.h"
#include "core/records/Parecido.h"
#include "core/records/ValorCampo.h"
#include "core/records/ZCFichaEnlaces.h"

// Searches by texts that are longer than the keys of their index.

/// `sinSaber` is the answer for what cannot be compared: of what is no text the key holds all that counts.
int ZCFichaEnlaces::ParecidoA(const ZCDisenoParte& parte, const ZCDato& valor, bool ultima, int sinSaber)
{
    const bool deFormula = !parte.formula.isEmpty();
    const ZCDisenoTabla::Campo* campo = deFormula ? nullptr : GetRegistro()->GetDiseno().BuscaCampo(parte.campo);
    const bool esDia = parte.tipo == tcTiempo && valor.GetTipo() == ZCDato::Fecha; // with which a moment begins
    if (parte.objeto || (deFormula ? valor.GetTipo() != ZCDato::Texto && !esDia : !campo && parte.ruta.isEmpty()))
        return sinSaber;
    ZCDato suyo;
    if (deFormula)
        suyo = GetCalculador()->Calcular(parte.formula);
    else if (campo)
        GetCampo(parte.campo, suyo);
    else
        GetCampo(parte.ruta, suyo);
    const bool alfabetico = campo ? campo->EsAlfabetico() : suyo.GetTipo() == ZCDato::Texto;
    if (!alfabetico && (!ultima || (campo && campo->tipo != parte.tipo)))
        return sinSaber;
    // A text counts as it stands: "12x" is not 12.
    if (!alfabetico && valor.GetTipo() != ZCDato::Texto && suyo == valor)
        return parecidoIgual;
    // All of a name in another script may be lacking in the index, and every text begins with nothing.
    const QString texto = TextoDeValor(valor);
    const bool nadaQueda = Parecido(texto, QString(), parte.tipo) == parecidoPlegado;
    return Parecido(texto, TextoDeValor(suyo), nadaQueda ? tcAlfaUtf16 : parte.tipo);
}

int ZCFichaEnlaces::ParecidoA(const ZCDisenoIndice& indice, const QList<ZCDato>& valores, bool misma)
{
    int peor = parecidoIgual;
    for (int j = 0; j < qMin(valores.size(), indice.PartesParaBuscar()); ++j) {
        const bool ultima = j + 1 == valores.size();
        const int desde = indice.ParteParaBuscar(j);
        int parecido = parecidoNada;
        for (int p = desde; p <= (j ? desde : qMax(desde, indice.alternativas - 1)); ++p)
            parecido = qMax(parecido, ParecidoA(indice.partes.at(p), valores.at(j), ultima,
                                                misma || !ultima ? parecidoIgual : parecidoNada));
        peor = qMin(peor, ultima || parecido >= parecidoPlegado ? parecido : int(parecidoNada));
    }
    return peor;
}

bool ZCFichaEnlaces::BuscaLeeEntera(const ZCIdentificadorPrimario& id, const QList<ZCDato>& valores, bool comienzo)
{
    QByteArray clave;
    const int iguales = GetTabla() ? CalcularBufferClave(GetTabla(), id, valores, clave, modoBusDesde) : -1;
    return iguales > 0 && BuscaLeeEntera(id, clave, iguales, valores, comienzo);
}

bool ZCFichaEnlaces::BuscaLeeEntera(const ZCIdentificadorPrimario& id, const QByteArray& clave, int iguales,
                                    const QList<ZCDato>& valores, bool comienzo)
{
    ZCRegistro* registro = GetRegistro();
    const ZCDisenoTabla::Puntero diseno = registro ? registro->GetPunteroDiseno() : nullptr;
    const int k = diseno ? diseno->PosicionIndice(id) : -1;
    if (k < 0)
        return false;
    const ZCDisenoIndice& indice = *diseno->BuscaIndice(k);
    const ZCRegistro antes(*registro);
    const auto empieza = [&](int bytes) {
        for (int i = registro->CalcularClaves(k) - 1; i >= 0; --i)
            if (registro->GetKeydirArray(k)->GetClave(unsigned(i)).startsWith(clave.left(bytes)))
                return true;
        return false;
    };
    const int minimo = comienzo ? parecidoComienzo : parecidoPlegado;
    bool hallada = BuscaLeeKey(id, clave.constData(), clIgualOMayor);
    const bool misma = hallada && empieza(iguales);
    // With a greater key it may still begin so, if what stands before is the same.
    if (!misma && !(hallada && comienzo && empieza(indice.LongitudPartes(valores.size() - 1)))) {
        hallada = false;
    } else {
        // Its keys are the words of the text, and one of them is the key that was looked for.
        const bool entera = misma && indice.EsDePalabras();
        const int parecido = entera ? int(parecidoIgual) : ParecidoA(indice, valores, misma);
        hallada = parecido >= minimo;
        ZCTabladir lista;
        if (misma && parecido < parecidoIgual && indice.tipo != tiClaveUnica)
            BusTdParte(id, clave.left(iguales), lista);
        if (lista.count() > 1)
            hallada = LeeLaMasParecida(lista, minimo, [&] { return ParecidoA(indice, valores); });
    }
    if (!hallada)
        *registro = antes;
    CheckAllFichasMaestros();
    return hallada;
}

bool ZCFichaEnlaces::LeeLaMasParecida(const ZCTabladir& lista, int minimo, const std::function<int()>& parecido)
{
    unsigned int leidas = 0;
    zdir elegida = 0;
    int mejor = minimo - 1;
    for (unsigned int i = 0; i < lista.count() && mejor < parecidoIgual; ++i) {
        if (i == leidas) { // a few at first, as most often one of them is it
            ZCTabladir siguientes;
            siguientes.SetDirs(lista.GetDirs().mid(int(i), int(qMax(100u, leidas))));
            leidas += siguientes.count();
            PreparaLectura(siguientes);
        }
        const int suyo = Leer(lista.at(i)) ? parecido() : int(parecidoNada);
        if (suyo > mejor) {
            mejor = suyo;
            elegida = lista.at(i);
        }
    }
    return elegida && (GetRegistro()->GetDir() == elegida || Leer(elegida));
}
