#include "core/records/Mezcla.h"

#include "core/records/ZCRegistro.h"

#include <cstring>

/// Calls `f(position, changed here, changed there)` for every field that is stored.
template<class F>
static void ComparaCampos(const ZCRegistro& registro, const ZCRegistro& almacenado, F f)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        if (!campo.longitud)
            continue;
        const auto difiere = [&](const QByteArray& buffer) {
            return std::memcmp(almacenado.GetBuffer().constData() + campo.posicion, buffer.constData() + campo.posicion,
                               size_t(campo.longitud)) != 0;
        };
        // Every new content gets a key of its own, but only once it is stored.
        const ZCCampoObjeto* contenido = campo.EsObjeto() ? registro.GetCampoObjeto(campo.id) : nullptr;
        const bool cambiado = campo.EsObjeto() ? contenido && contenido->IsModified() : registro.HaCambiado(i);
        // Two who add 1 to the same number have the same result, and one addition would be lost. Nobody adds to a link.
        const bool suma = campo.tipo == tcNumerico && campo.enlace == cpNinguno;
        f(i, cambiado, difiere(registro.GetOldBuffer()) && (campo.EsObjeto() || suma || difiere(registro.GetBuffer())));
    }
}

QVector<int> CamposQueChocan(const ZCRegistro& registro, const ZCRegistro& almacenado)
{
    QVector<int> chocan;
    ComparaCampos(registro, almacenado, [&](int i, bool aqui, bool alli) {
        if (aqui && alli)
            chocan.append(i);
    });
    return chocan;
}

void MezclaCambios(ZCRegistro& registro, const ZCRegistro& almacenado)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    ComparaCampos(registro, almacenado, [&](int i, bool aqui, bool alli) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        if (!campo.EsObjeto() && (aqui || !alli))
            return;
        if (alli && !aqui && campo.EsObjeto()) // loaded before somebody replaced it
            registro.EliminarCampoObjeto(campo.id);
        registro.SetCampoFromBuffer(i, almacenado.GetBuffer().mid(campo.posicion, campo.longitud));
    });
    registro.SetBufferOnlyVie(almacenado.GetBuffer());
}

void MezclaAlEscribir(ZCRegistro& registro, const ZCRegistro& almacenado)
{
    const QVector<int> chocan = CamposQueChocan(registro, almacenado);
    const QByteArray leido = registro.GetOldBuffer();
    MezclaCambios(registro, almacenado);
    QByteArray desde = registro.GetOldBuffer();
    for (const int i : chocan) {
        const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
        desde.replace(campo.posicion, campo.longitud, leido.mid(campo.posicion, campo.longitud));
    }
    registro.SetBufferOnlyVie(desde);
}
