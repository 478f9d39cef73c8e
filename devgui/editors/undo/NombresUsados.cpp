#include "devgui/editors/undo/NombresUsados.h"

#include "core/formula/FormulaNombres.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "devgui/editors/undo/ZCUndoCommand.h"

#include <functional>

namespace {

/// Calls `f` with a value of the type in which the property is kept; not for one that names nothing.
template<class F>
void ConTipoQueNombra(const ZCMapObjeto* objeto, int i, F f)
{
    switch (objeto->GetTipoDeDatoPropiedad(i)) {
    case tdIdentificador: return f(ZCIdentificadorPrimario());
    case tdReferencia: return f(ZCIdentificadorRef());
    case tdReferenciaTotal: return f(ZCIdentificadorTotal());
    case tdParametro:
    case tdControl: return f(QString());
    case tdFormula: return f(ZCFormula());
    case tdListaFormulas: return f(QList<ZCFormula>());
    case tdListaCampoFormula: return f(ZCListaCampoFormula());
    default: return;
    }
}

/// Stands among the properties for the table on which an object works.
constexpr int suTabla = -1;

/// As a stream holds it; empty for a property that names nothing, or has no value.
QByteArray GetValor(const ZCMapObjeto* objeto, int i)
{
    if (i == suTabla)
        return static_cast<const ZCMapObjDeTabla*>(objeto)->GetIdTabla().GetID();
    QByteArray datos;
    ConTipoQueNombra(objeto, i, [&](const auto& vacio) {
        const auto& valor = *static_cast<decltype(&vacio)>(objeto->GetDataPropiedad(i));
        if (valor == vacio)
            return;
        QDataStream s(&datos, QIODevice::WriteOnly);
        s.setVersion(VersionFlujo);
        s << valor;
    });
    return datos;
}

void PonValor(ZCMapObjeto* objeto, int i, const QByteArray& datos)
{
    if (i == suTabla) {
        ZCIdentificadorRef tabla;
        tabla.SetID(QString::fromLatin1(datos));
        static_cast<ZCMapObjDeTabla*>(objeto)->SetIdTabla(tabla);
        return;
    }
    ConTipoQueNombra(objeto, i, [&](auto valor) {
        QDataStream s(datos);
        s.setVersion(VersionFlujo);
        s >> valor;
        objeto->SetDataPropiedadOnly(i, valor);
    });
    objeto->SetModified();
}

using VeMencion = std::function<void(ZCMapObjeto*, int propiedad, const QByteArray& valor)>;

/// The values, here and below, that may name an object of that kind by its old or its new identifier; some of them do
/// not.
void BuscaMenciones(ZCMapObjeto* objeto, const AvisosRenombre::Nombres& nombres, const VeMencion& ve)
{
    if (objeto->EsObjetoAuto())
        return;
    if (nombres.kind == moTabla && objeto->EsObjetoAsociadoTabla())
        if (const QByteArray tabla = GetValor(objeto, suTabla);
            tabla.contains(nombres.viejo) || tabla.contains(nombres.nuevo))
            ve(objeto, suTabla, tabla);
    for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i) {
        const EMITipoDeDato tipo = objeto->GetTipoDeDatoPropiedad(i);
        const bool deOtros =
            (tipo == tdIdentificador || tipo == tdReferencia) && objeto->GetTipoMapObjetoPropiedad(i) != nombres.kind;
        if (deOtros || objeto->GetTipoEditorPropiedad(i) == teCalculada)
            continue;
        const QByteArray valor = GetValor(objeto, i);
        if (!valor.isEmpty() &&
            (FormulaNombres::PuedeNombrar(valor, nombres.viejo) || FormulaNombres::PuedeNombrar(valor, nombres.nuevo)))
            ve(objeto, i, valor);
    }
    for (const EMITipoMapObjeto sub : objeto->GetTiposSubcajas())
        for (ZCMapObjeto* suyo : *objeto->GetSubcaja(sub))
            BuscaMenciones(suyo, nombres, ve);
}

} // namespace

QByteArray NombresUsados::Mencion::GetAhora() const
{
    const ZCMapObjeto* suyo = objeto.GetObjeto();
    return suyo ? GetValor(suyo, propiedad) : QByteArray();
}

QByteArray* NombresUsados::Foto::GetAhora() const
{
    return ZCUndoCommand::Existe(paso, numero) ? paso->GetFotos().at(cual) : nullptr;
}

void NombresUsados::Anota(const ZCUndoCommand* quien, const AvisosRenombre::Nombres& nombres)
{
    if (m_fotos.empty())
        for (ZCUndoCommand* paso : ZCUndoCommand::GetPasos()) {
            const QVector<QByteArray*> fotos = paso->GetFotos();
            for (int i = 0; paso != quien && paso->GetNumero() != 0 && i < fotos.size(); ++i) {
                Foto foto;
                foto.paso = paso;
                foto.numero = paso->GetNumero();
                foto.cual = i;
                foto.antes = *fotos.at(i);
                m_fotos.push_back(foto);
            }
        }
    for (ZCMapCaja* caja : GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion())
        for (const EMITipoMapObjeto principal : caja->GetTiposSubcajas())
            for (ZCMapObjeto* objeto : *caja->GetSubcaja(principal))
                BuscaMenciones(objeto, nombres, [&](ZCMapObjeto* suyo, int propiedad, const QByteArray& valor) {
                    if (quien->EstaEnFotos(suyo) || m_anotadas.contains({suyo, propiedad}))
                        return;
                    m_anotadas.insert({suyo, propiedad});
                    Mencion mencion;
                    mencion.objeto = ObjetoSeguido(suyo);
                    mencion.propiedad = propiedad;
                    mencion.antes = valor;
                    m_menciones.push_back(mencion);
                });
}

void NombresUsados::Termina()
{
    m_anotadas.clear();
    for (Mencion& mencion : m_menciones)
        mencion.despues = mencion.GetAhora();
    for (Foto& foto : m_fotos)
        if (const QByteArray* ahora = foto.GetAhora())
            foto.despues = *ahora;
}

void NombresUsados::Compara()
{
    for (Mencion& mencion : m_menciones)
        mencion.vuelve = mencion.objeto.GetObjeto() && mencion.GetAhora() == mencion.despues;
    for (Foto& foto : m_fotos) {
        const QByteArray* ahora = foto.GetAhora();
        foto.vuelve = ahora && *ahora == foto.despues;
    }
}

void NombresUsados::Devuelve()
{
    for (const Mencion& mencion : m_menciones) {
        ZCMapObjeto* objeto = mencion.objeto.GetObjeto();
        if (mencion.vuelve && objeto && SePuedeEditar(objeto) && mencion.GetAhora() != mencion.antes)
            PonValor(objeto, mencion.propiedad, mencion.antes);
    }
    for (const Foto& foto : m_fotos)
        if (QByteArray* ahora = foto.vuelve ? foto.GetAhora() : nullptr)
            *ahora = foto.antes;
}
