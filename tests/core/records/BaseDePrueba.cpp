/*
 * Connects records at work with tables held in memory. A FichaDePrueba hands its reads, writes and
 * searches to the table that BaseDePrueba keeps for it, and its formulas read fields through
 * CalculadorDePrueba. The table in turn asks the base for other tables and for new records, and
 * runs its triggers by calling `alDisparar`. Tables are made on first use and shared by all
 * records of a base, so what one record writes another can read.
 */
#include "BaseDePrueba.h"

#include "core/store/ZCMapEstibador.h"

namespace {

/// Reads fields through the links of its record.
class CalculadorDePrueba : public ZCCalculador
{
public:
    explicit CalculadorDePrueba(FichaDePrueba* ficha) : ZCCalculador(ficha->GetRegistro()), m_ficha(ficha) {}

    using ZCCalculador::GetCampo;
    ZCDato GetCampo(const QString& ruta) override { return m_ficha->LeeParaFormula(*this, ruta, nullptr); }
    const ZCRegistro* GetRegistro() const override { return m_ficha->GetRegistro(); }

private:
    // Not owned: the record has to live as long as its calculator.
    FichaDePrueba* m_ficha;
};

} // namespace

std::unique_ptr<ZCTablaRegistros::Disparador> TablaDePrueba::CreaDisparador(unsigned int)
{
    struct DisparadorDePrueba : Disparador
    {
        explicit DisparadorDePrueba(TablaDePrueba& t) : tabla(t) {}
        bool Ejecuta(const ZCMapObjeto* trigger, ZCRegistro* registro) override
        {
            // Without a function each trigger counts as passed.
            return !tabla.alDisparar || tabla.alDisparar(trigger, registro);
        }
        TablaDePrueba& tabla;
    };
    return std::make_unique<DisparadorDePrueba>(*this);
}

std::unique_ptr<ZCFicha> TablaDePrueba::CreaFicha(const ZCIdentificadorRef& tabla)
{
    // Ficha gives a bare pointer that belongs to the caller, or null for an unknown table, so it
    // can be taken over as it is.
    return std::unique_ptr<ZCFicha>(m_base.Ficha(tabla));
}

ZCTablaRegistros* TablaDePrueba::TablaDe(const ZCIdentificadorRef& tabla) const
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, tabla);
    return objeto ? &m_base.Tabla(objeto) : nullptr;
}

TablaDePrueba& BaseDePrueba::Tabla(const ZCMapObjeto* tabla)
{
    // A new key starts with an empty pointer, which is filled at once. The table lives on the
    // heap, so references to it stay good when others are added.
    auto& t = m_tablas[tabla];
    if (!t)
        t = std::make_unique<TablaDePrueba>(*this, tabla);
    return *t;
}

FichaDePrueba* BaseDePrueba::Ficha(const ZCIdentificadorRef& tabla)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, tabla);
    return objeto ? new FichaDePrueba(*this, objeto) : nullptr;
}

FichaDePrueba::FichaDePrueba(BaseDePrueba& base, const ZCMapObjeto* tabla) : m_base(base) { CrearRegistro(tabla); }

TablaDePrueba& FichaDePrueba::Tabla() const { return m_base.Tabla(GetTabla()); }

ZCCalculador* FichaDePrueba::NuevoCalculador() { return new CalculadorDePrueba(this); }
bool FichaDePrueba::Agregar(unsigned int trn) { return Tabla().AgregarRegistro(trn, GetRegistro()); }
bool FichaDePrueba::Modificar(unsigned int trn) { return Tabla().ModificarRegistro(trn, GetRegistro()); }
bool FichaDePrueba::Eliminar(unsigned int trn) { return Tabla().BorrarRegistro(trn, GetRegistro()); }
bool FichaDePrueba::EliminarSinDesactualizar(unsigned int trn)
{
    return Tabla().BorrarRegistro(trn, GetRegistro(), false);
}

bool FichaDePrueba::Leer(unsigned int n)
{
    ++lecturas;
    Init();
    // LeerRegistro learns from the record itself which one to read, so the address goes in after
    // Init and before the call.
    GetRegistro()->SetDir(n);
    return Tabla().LeerRegistro(*GetRegistro());
}

bool FichaDePrueba::LockLeer(unsigned int n, unsigned int)
{
    // The function comes before the read: what it writes is seen by Leer, and if it throws,
    // nothing is read or counted.
    if (m_base.alBloquear)
        m_base.alBloquear(GetTabla(), n);
    return Leer(n);
}

bool FichaDePrueba::LoadCampoObjeto(const ZCIdentificadorPrimario& campo)
{
    // The table is asked only if the record does not hold the object yet.
    return GetRegistro()->GetCampoObjeto(campo) || Tabla().CargaObjeto(*GetRegistro(), campo);
}

bool FichaDePrueba::ExisteEnIndicesClaveUnica(QList<ZCMapObjeto*>& indices)
{
    return Tabla().ExisteEnIndicesClaveUnica(*GetRegistro(), indices);
}

bool FichaDePrueba::BuscaLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, int posicion)
{
    ++lecturas;
    // `clave` is as many bytes as the key of the index has, not a text that ends at a zero, hence
    // the explicit length. Null becomes an empty key.
    return Tabla().BusLeeCual(EPosicionClave(posicion), indice, QByteArray(clave, clave ? GetKeylen(indice) : 0),
                              *GetRegistro());
}

ZCFichaEnlaces* FichaDePrueba::CrearFicha(const ZCIdentificadorRef& tabla) { return m_base.Ficha(tabla); }

zdir FichaDePrueba::BusKeyCual(int posicion, const ZCIdentificadorPrimario& indice, const char* clave,
                               QByteArray* hallada)
{
    // This answers an address without filling the record, so it does not count in `lecturas`.
    return Tabla().BusKeyCual(EPosicionClave(posicion), indice, QByteArray(clave, clave ? GetKeylen(indice) : 0),
                              hallada);
}

bool FichaDePrueba::BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista)
{
    return Tabla().BusTdParte(indice, parte, lista);
}

bool FichaDePrueba::BuscaMultiLeeKeyCodigo(const ZCKeyArray& claves, ZCTabladir& halladas, ZCKeyArray& faltan)
{
    // The index is given by name, so a table searched this way needs one called ID.
    return Tabla().BusKeyMulti(ZCIdentificadorPrimario("ID"), claves, halladas, &faltan);
}

QString FichaDePrueba::Texto(const char* ruta)
{
    ZCDato valor;
    GetCampo(QString::fromLatin1(ruta), valor);
    return valor.GetTexto();
}
