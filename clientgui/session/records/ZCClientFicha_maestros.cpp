/*
 * Brings the master record that a field points to into its own buffer, in two ways. One takes what
 * is at hand without a normal search and hands back the key when it had to look by one. The other
 * writes a value into the master, calculates an index key from that buffer, searches by it and
 * then copies the code found back into the field. In both, the master record belongs to this
 * record and is changed in place.
 */
#include "clientgui/session/records/ZCClientFicha.h"

#include "core/kinds/TablaEstructura.h"

// hallada is set only on the paths that return the master; with nullptr it keeps what the caller
// had in it, so the result has to be looked at first.
ZCFicha* ZCClientFicha::TicarMaestroFromCache(const ZCIdentificadorPrimario& campo, QByteArray& clave, bool& hallada)
{
    clave.clear();
    auto* maestro = qobject_cast<ZCClientFicha*>(GetFichaMaestro(campo));
    const ZCDisenoTabla::Campo* enlace = BuscaCampo(PosicionCampo(campo));
    if (!maestro || !maestro->GetRegistro() || !enlace)
        return nullptr;
    if (EsMaestroExterno(campo) || EsMaestroTecleado(campo)) {
        hallada = true;
        return maestro;
    }
    if (maestro->EstaEnMemoria()) {
        hallada = true;
        return TicarMaestro(campo);
    }
    const int i = PosicionCampo(campo);
    switch (enlace->enlace) {
    case cpMaestro:
    case cpMaestroExtension:
        if (maestro->GetRegistro()->GetDiseno().GetCampoCodigo() < 0 || IsEmpty(i)) {
            InitFichaMaestro(campo);
            return nullptr;
        }
        hallada = EsFichaMaestroDelCampo(i, maestro);
        // When the master already holds the record of the field, nothing is searched and clave
        // stays empty.
        if (!hallada) {
            CampoToFichaMaestro(i);
            hallada = maestro->BuscaLeeCodigoFromCache(clave);
        }
        return maestro;
    case cpIndirectoReal:
        if (IsEmpty(i)) {
            InitFichaMaestro(campo);
            return nullptr;
        }
        break;
    case cpIndirectoVirtual: break;
    default: return nullptr;
    }
    hallada = EsFichaMaestroDelCampo(i, maestro);
    if (!hallada) {
        GetCampoBuffer(i, clave);
        // An empty key counts as not found. This also covers cpIndirectoVirtual, which gets here
        // without the IsEmpty test.
        hallada = !clave.isEmpty() && maestro->BuscaLeeKeyFromCache(enlace->indice, clave);
    }
    return maestro;
}

ZCFicha* ZCClientFicha::TicarMaestroOC(const ZCIdentificadorPrimario& campo,
                                       const ZCIdentificadorPrimario& campoMaestro, const QString* valor, int posicion,
                                       const ZCMapObjeto* indice)
{
    ZCFicha* maestro = GetFichaMaestro(campo);
    if (!maestro || !maestro->GetRegistro())
        return nullptr;
    const ZCDisenoTabla::Puntero diseno = maestro->GetRegistro()->GetPunteroDiseno();
    const int i = diseno->PosicionCampo(campoMaestro);
    if (i < 0)
        return maestro;
    const ZCMapObjeto* por = indice ? indice : GetIndiceCompletoDelCampo(maestro->GetTabla(), campoMaestro);
    if (!por)
        por = GetIndiceDelCampo(maestro->GetTabla(), campoMaestro);
    if (!por)
        return nullptr;
    // Empties the other parts of the key, which would otherwise come from the record read before.
    // With an index from the caller they are kept.
    if (!indice && posicion >= clIgualOMayor)
        maestro->Init();
    if (valor)
        maestro->GetRegistro()->SetCampo(i, *valor);
    const int k = diseno->PosicionIndice(por->GetIdentificador());
    const QByteArray clave = k >= 0 && maestro->GetRegistro()->CalcularClaves(k)
                                 ? maestro->GetRegistro()->GetKeydirArray(k)->GetClave(0)
                                 : QByteArray();
    // A key may hold the beginning of the text only: who has it whole goes first.
    QList<ZCDato> valores;
    if (valor && k >= 0 && (posicion == clIgual || posicion == clIgualOMayor)) {
        // Takes the parts up to the searched field: with parts A, B, C and the field B, the values
        // are those of A and B.
        for (const ZCDisenoParte& parte : diseno->BuscaIndice(k)->partes) {
            valores.append(ZCDato());
            if (parte.campo >= 0)
                maestro->GetRegistro()->GetCampo(parte.campo, valores.last());
            if (parte.campo == i)
                break;
        }
    }
    if ((valores.isEmpty() ||
         !static_cast<ZCClientFicha*>(maestro)->BuscaLeeEntera(por->GetIdentificador(), valores, false)) &&
        !maestro->BuscaLeeKey(por->GetIdentificador(), clave.isEmpty() ? nullptr : clave.constData(), posicion))
        return nullptr;
    maestro->CheckAllFichasMaestros();
    if (indice)
        return maestro;
    // Only a search without an index from the caller changes the field.
    FichaMaestroToCampo(PosicionCampo(campo));
    return GetFichaMaestro(campo);
}

ZCFicha* ZCClientFicha::TicarMaestroOC(const QString& ruta, const QString* valor, int posicion,
                                       const ZCMapObjeto* indice)
{
    const QStringList partes = ruta.split(QLatin1Char('.'));
    // Only the first two names count: "A.B.C" searches field B of master A, and a name without a
    // dot gives nullptr.
    return partes.size() < 2 ? nullptr
                             : TicarMaestroOC(ZCIdentificadorPrimario(partes.at(0)),
                                              ZCIdentificadorPrimario(partes.at(1)), valor, posicion, indice);
}
